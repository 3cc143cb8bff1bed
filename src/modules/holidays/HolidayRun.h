#pragma once

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "engine/Assets.h"
#include "modules/events_core/EventsRun.h"
#include "modules/holidays/HolidayController.h"
#include "net/qpx/PackQpx.h"
#include "persistence/records/Container.h"

#include <doctest/doctest.h>

namespace modules::holidays
{

/// For tests: runs of a program with one holiday, on a device that may lose its power. No screen is shown.
struct HolidayRun : events_core::EventsRunOf<HolidayController>
{
    static constexpr std::uint32_t EventId = 5, AwardId = 77;

    explicit HolidayRun(engine::DateTime start = engine::VirtualClock::DefaultStart, double days = 7)
    {
        for (const auto& [type, file] :
            {std::pair(EventPackageType::Banner, "packages/kite_day_banner.bundle"),
                std::pair(EventPackageType::Resources, "packages/kite_day_resources.bundle")})
            SetPackage(type, engine::ReadAsset(file));
        SetLevels("1 2! 3 4!");
        Entry = {.Meta = {.EventType = Constants::EventTypeId,
                     .EventId = EventId,
                     .DurationSec = std::uint32_t(days * 86'400),
                     .StartConditions = {{1, core::ToUnixTimestamp(start)}}},
            .Packages = {{.PackageType = EventPackageType::Banner, .PackageId = EventId},
                {.PackageType = EventPackageType::Resources, .PackageId = EventId},
                {.PackageType = EventPackageType::Levels, .PackageId = EventId}},
            .Awards = {{AwardId}}};
        All.Events.SetEvent(Entry);
    }

    std::unique_ptr<HolidayController> MakeType() override
    {
        return std::make_unique<HolidayController>(Config, HolidaySettings{.GameModes = {3}});
    }

    /// A sign after its number says that a level has a reward.
    void SetLevels(std::string_view levels, LevelsMode mode = {})
    {
        EventBalance balance{.LevelsMode = mode, .FinishEventMode = FinishEventMode::ByTime};
        SegmentBalance& segment = balance.SegmentsBalance.emplace_back();
        for (const auto word : std::views::split(levels, ' '))
        {
            LevelBalance& level = segment.Balance.emplace_back();
            level.LevelId.assign(word.begin(), word.end());
            if (!level.LevelId.ends_with('!')) continue;
            level.LevelId.pop_back();
            level.ShowItemIds = {"kite_bunting"};
        }
        SetLevels(balance);
    }
    void SetLevels(const EventBalance& balance)
    {
        platform::MemoryFiles folder;
        platform::Bytes bytes, package;
        REQUIRE(persistence::SerializeContainer(balance, bytes));
        REQUIRE_FALSE(folder.Write("/balance", bytes));
        REQUIRE(net::PackQpx(folder, "/", {.resources = {{Constants::BalanceName, "/balance"}}}, package));
        SetPackage(EventPackageType::Levels, {package.begin(), package.end()});
    }
    /// A newer version.
    void SetPackage(EventPackageType type, std::string content)
    {
        All.Events.SetPackage(type, PackageId, ++m_version, std::move(content));
    }

    MasterConfigEvent Entry;           ///< in the server's list
    std::uint32_t PackageId = EventId; ///< of all packages that are set from now on

    void BeginAndLoad()
    {
        Begin();
        Host.Run(3);
    }
    /// None when it is over.
    std::shared_ptr<Holiday> Event() { return Type->Processor.GetEvent(EventId); }
    void Win(int levels)
    {
        for (; levels > 0; --levels)
            Event()->LevelCompleted();
    }
    /// As the player finds it: the level to play, and how much of it is done.
    std::string Progress()
    {
        const auto event = Event();
        if (!event) return "over";
        if (event->Has(HolidayFlags::IsWin)) return "won";
        return fmt::format(
            "level {} {:.1f}", event->Data().CurrentLevelId, event->Data().CurrentLevelProgress);
    }

private:
    std::uint32_t m_version = 0;
};

} // namespace modules::holidays
