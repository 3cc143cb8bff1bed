#pragma once

#include "engine/Event.h"

namespace engine
{

/// Subscriptions that end together.
class Subscriptions : public std::vector<Subscription>
{
public:
    void Listen(auto& event, auto call) { push_back(event.Subscribe(std::move(call))); }
    /// As `Subscription::End`, which a handler may call while its event is raised; `clear` destroys it.
    void End()
    {
        for (Subscription& subscription : *this)
            subscription.End();
    }
};

} // namespace engine
