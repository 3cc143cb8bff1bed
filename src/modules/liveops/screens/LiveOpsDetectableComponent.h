#pragma once

#include "engine/Object.h"

namespace modules::liveops
{

/// Can be found by its id, on whatever screen it is.
class LiveOpsDetectableComponent final : public engine::Component
{
public:
    static constexpr const char* PlayButton = "play_button";

    static void Describe(auto& type) { type("Id", &LiveOpsDetectableComponent::m_id); }

    /// Of the one that was made first; null when there is none.
    template <class T>
    static T* GetComponent(std::string_view id)
    {
        const LiveOpsDetectableComponent* found = Find(id);
        return found ? found->Owner().Find<T>() : nullptr;
    }

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    static const LiveOpsDetectableComponent* Find(std::string_view id);

    std::string m_id;
};

} // namespace modules::liveops
