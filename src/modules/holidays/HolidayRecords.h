#pragma once

#include "modules/events_core/MasterConfig.h"
#include "modules/holidays/EventBalance.h"

namespace modules::holidays
{

using events_core::MasterConfigEvent, events_core::MasterConfigEventPackage, events_core::EventPackageType;

enum class HolidayState : std::uint8_t
{
    New = 0,
    Wait = 1, ///< for all that its start depends on
    Active = 2,
    Completed = 3, ///< won, and still there
    Finished = 4,  ///< out of time, and the player may not know yet
    // What was stored of the event has gone.
    Disappeared = 5,
    DisappearedFromConfig = 6, ///< before its end; it may come back
};

/// The event is over, and nothing is left of it.
inline bool IsGone(HolidayState state)
{
    return state >= HolidayState::Disappeared;
}

// The records have the numbers of the files that players already have.

/// All events that this device has ever had.
struct CachedEventPersistantData
{
    std::uint32_t EventId = 0;
    HolidayState State = {};

    static constexpr std::uint8_t ClassId = 4;
    using Fields = std::tuple<Field<1, &CachedEventPersistantData::EventId>,
        Field<2, &CachedEventPersistantData::State>>;
};

/// What all events share.
struct EventsPersistantData
{
    bool IsTutorialPopUpShown = false;
    std::vector<CachedEventPersistantData> CachedEvents;
    bool IsPlayButtonPressed = false;
    std::string Version; ///< of the module that wrote this; none before 1.0.1

    static constexpr std::uint16_t ContainerId = 2;
    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<Field<1, &EventsPersistantData::IsTutorialPopUpShown>,
        Field<2, &EventsPersistantData::CachedEvents>, Field<3, &EventsPersistantData::IsPlayButtonPressed>,
        Field<4, &EventsPersistantData::Version>>;
};

/// An event as the server had it last, to wind it up when the server has forgotten it.
struct EventConfigData
{
    MasterConfigEvent Config;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<1, &EventConfigData::Config>>;
};

enum class HolidayFlags : std::uint64_t
{
    NeedWidgetAnimation = 1,
    IsWidgetCompleted = 2,
    NeedBadgeOnWidget = 4,
    IsWin = 8,
    IsBannerHidden = 16,
};

/// The player's progress in an event. Times are seconds since 1970 on the device's own clock.
struct EventPersistantData
{
    HolidayState State = {};
    std::uint32_t StartTime = 0;
    std::uint32_t FinishTime = 0; ///< the same as the start, as long as it hasn't started
    bool IsBannerShown = false;
    float CurrentLevelProgress = 0;
    std::string CurrentLevelId;
    std::string LastAwardedLevelId;
    std::uint32_t ContentSegment = 0;
    std::uint32_t OnboardingValue = 0;
    bool IsFinishScreenShown = false;
    bool IsEventScreenShown = false;
    std::int32_t CurrentLevelIndex = -1;
    std::int32_t LastAwardedLevelIndex = -1; ///< whose reward the player has seen
    std::uint64_t AdditionalFlags = 0;

    bool Has(HolidayFlags flag) const { return (AdditionalFlags & std::uint64_t(flag)) != 0; }

    static constexpr std::uint16_t ContainerId = 3;
    static constexpr std::uint8_t ClassId = 3;
    using Fields = std::tuple<Field<1, &EventPersistantData::State>,
        Field<2, &EventPersistantData::StartTime>, Field<3, &EventPersistantData::FinishTime>,
        Field<4, &EventPersistantData::IsBannerShown>, Field<5, &EventPersistantData::CurrentLevelProgress>,
        Field<6, &EventPersistantData::CurrentLevelId>, Field<7, &EventPersistantData::LastAwardedLevelId>,
        Field<8, &EventPersistantData::ContentSegment>, Field<9, &EventPersistantData::OnboardingValue>,
        Field<10, &EventPersistantData::IsFinishScreenShown>,
        Field<11, &EventPersistantData::IsEventScreenShown>,
        Field<12, &EventPersistantData::CurrentLevelIndex>,
        Field<13, &EventPersistantData::LastAwardedLevelIndex>,
        Field<14, &EventPersistantData::AdditionalFlags>>;
};

enum class HolidayPackagesFlags : std::uint64_t
{
    BannerLoaded = 1,
    ResourcesLoaded = 2,
    BalanceSet = 4,
    NeedUpdateBalance = 8,
    NeedCustomActionSheet = 16,
};

/// Earlier versions of the module listed their packages like this.
struct PackagePersistantData
{
    EventPackageType PackageType = {};
    std::uint32_t PackageId = 0;
    std::uint32_t UpdatedAtUnix = 0;

    static constexpr std::uint8_t ClassId = 6;
    using Fields = std::tuple<Field<1, &PackagePersistantData::PackageType>,
        Field<2, &PackagePersistantData::PackageId>, Field<3, &PackagePersistantData::UpdatedAtUnix>>;
};

/// What an event is made of.
struct EventPackagesPersistantData
{
    std::vector<PackagePersistantData> Packages;
    EventBalance Balance;
    Array<MasterConfigEventPackage> PackagesCurrent;
    std::vector<MasterConfigEventPackage> PackagesUpdate;
    std::uint64_t Flags = 0;

    bool Has(HolidayPackagesFlags flag) const { return (Flags & std::uint64_t(flag)) != 0; }

    static constexpr std::uint16_t ContainerId = 5;
    static constexpr std::uint8_t ClassId = 5;
    using Fields = std::tuple<Field<1, &EventPackagesPersistantData::Packages>,
        Field<2, &EventPackagesPersistantData::Balance>,
        Field<3, &EventPackagesPersistantData::PackagesCurrent>,
        Field<4, &EventPackagesPersistantData::PackagesUpdate>,
        Field<5, &EventPackagesPersistantData::Flags>>;
};

} // namespace modules::holidays
