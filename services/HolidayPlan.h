#pragma once

#include "engine/DateTime.h"
#include "modules/events_core/MasterConfig.h"

namespace services
{

/// The holidays that the stand-in offers, and their packages.
class HolidayPlan
{
public:
    /// One a week, in turn. The next one is listed a day ahead, and one that has ended for four days more, or
    /// nobody would hear that its time is up: under an earlier plan it may have begun two days later.
    std::vector<modules::events_core::MasterConfigEvent> EventsAt(engine::DateTime time) const;

    /// One more, which begins when the program hears of it. False when there is no such holiday.
    bool Start(const std::string& holiday, std::uint32_t seconds, engine::DateTime time);

    /// By the address that its event names. None when there is no such package.
    static std::optional<std::string> ReadPackage(const std::string& url);

private:
    struct Started
    {
        modules::events_core::MasterConfigEvent Event;
        engine::DateTime ListedUntil;
    };

    std::vector<Started> m_started;
};

} // namespace services
