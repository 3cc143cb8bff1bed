#pragma once

#include "modules/events_core/MasterConfig.h"
#include "modules/events_core/packages/CdnResponse.h"
#include "services/HolidayPlan.h"
#include "services/IService.h"

#include <mutex>

namespace services
{

/// The service for timed events, with two mirrors for their packages. It has a holiday each week.
class EventsService final : public IService
{
public:
    std::string Name() const override { return "events"; }
    Reply Answer(const Request& request) override;
    /// `tell events lantern_night 600`: one more of so many seconds, which begins as soon as the program
    /// asks.
    void Tell(const std::vector<std::string>& words, engine::DateTime time) override;

    // At any time; the program learns of it when it asks the next time. From the first one on there are only
    // events that were set.

    /// In the place of the one with the same id. Packages without an address get that of their newest
    /// version, with all that belongs to it.
    void SetEvent(modules::events_core::MasterConfigEvent event);
    void RemoveEvents();
    /// A version of a package, which all events get that name it.
    void SetPackage(modules::events_core::EventPackageType type, std::uint32_t id, std::uint32_t version,
        std::string content);
    /// Of the last request for events.
    platform::WebHeaders LastHeaders();

    /// Without success there are no events, and this is why.
    void SetError(std::string error);

private:
    using Package = modules::events_core::MasterConfigEventPackage;
    struct File
    {
        Package About;
        std::string Content;
    };

    modules::events_core::MasterConfig Config(engine::DateTime time) const;
    std::optional<Package> FindNewest(const Package& package) const;

    std::mutex m_mutex;
    HolidayPlan m_holidays;
    std::optional<std::vector<modules::events_core::MasterConfigEvent>> m_events; ///< without holidays
    std::vector<File> m_files; ///< the newest of each package last
    std::string m_error;
    platform::WebHeaders m_headers;
};

} // namespace services
