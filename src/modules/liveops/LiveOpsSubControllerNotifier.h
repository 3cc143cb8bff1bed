#pragma once

#include "modules/liveops/event/LiveOpsEvent.h"

namespace modules::liveops
{

/// A reminder of an event, on the device's clock.
struct LiveOpsReminder
{
    std::uint32_t Id = 0; ///< one for each kind of reminder
    std::string Title;
    std::string Text;
    engine::DateTime TimeToShow;
    int Priority = 0;
    bool Condition = true;
};

/// What to remind an absent player of; the event may be missing.
std::vector<LiveOpsReminder> GetNotifications(const LiveOpsEvent* event);

} // namespace modules::liveops
