#pragma once

#include "persistence/records/Fields.h"

namespace modules::events_core
{

using persistence::Array, persistence::Dictionary, persistence::Field;

enum class EventPackageType : std::uint32_t
{
    Banner = 1,
    Resources = 2,
    Localization = 3,
    Levels = 4,
};

/// A file that an event needs. `UpdatedAtUnix` is its version.
struct MasterConfigEventPackage
{
    EventPackageType PackageType = {};
    std::uint32_t PackageId = 0;
    std::uint32_t UpdatedAtUnix = 0;
    std::uint32_t SizeBytes = 0;
    std::string Url;       ///< on each of the mirrors
    std::uint32_t Crc = 0; ///< 0 is no check

    bool operator==(const MasterConfigEventPackage&) const = default;
    bool IsSameVersion(const MasterConfigEventPackage& other) const
    {
        return PackageType == other.PackageType && PackageId == other.PackageId &&
               UpdatedAtUnix == other.UpdatedAtUnix;
    }

    static constexpr std::uint8_t ClassId = 4;
    using Fields = std::tuple<Field<1, &MasterConfigEventPackage::PackageType>,
        Field<2, &MasterConfigEventPackage::PackageId>, Field<3, &MasterConfigEventPackage::UpdatedAtUnix>,
        Field<4, &MasterConfigEventPackage::SizeBytes>, Field<5, &MasterConfigEventPackage::Url>,
        Field<6, &MasterConfigEventPackage::Crc>>;
};

/// Null when there is none.
const MasterConfigEventPackage* FindPackage(
    const std::vector<MasterConfigEventPackage>& packages, EventPackageType type);

struct MasterConfigEventMeta
{
    std::uint32_t EventType = 0;
    std::uint32_t EventId = 0;
    std::uint32_t UpdatedAtUnix = 0;
    std::string AnalyticsId;
    std::uint32_t DurationSec = 0; ///< from the event's start
    /// What each kind of condition needs; see `SubControllerStartConditions`.
    Dictionary<std::uint32_t, std::uint32_t> StartConditions;

    bool operator==(const MasterConfigEventMeta&) const = default;

    static constexpr std::uint8_t ClassId = 3;
    using Fields =
        std::tuple<Field<1, &MasterConfigEventMeta::EventType>, Field<2, &MasterConfigEventMeta::EventId>,
            Field<3, &MasterConfigEventMeta::UpdatedAtUnix>, Field<4, &MasterConfigEventMeta::AnalyticsId>,
            Field<5, &MasterConfigEventMeta::DurationSec>, Field<6, &MasterConfigEventMeta::StartConditions>>;
};

struct MasterConfigEventAward
{
    std::uint32_t AwardId = 0;
    std::uint32_t Value = 0;

    bool operator==(const MasterConfigEventAward&) const = default;

    static constexpr std::uint8_t ClassId = 5;
    using Fields =
        std::tuple<Field<1, &MasterConfigEventAward::AwardId>, Field<2, &MasterConfigEventAward::Value>>;
};

/// Nobody shows any yet.
struct MasterConfigEventAvatar
{
    std::uint32_t AvatarId = 0;
    std::uint32_t Value = 0;

    bool operator==(const MasterConfigEventAvatar&) const = default;

    static constexpr std::uint8_t ClassId = 6;
    using Fields =
        std::tuple<Field<1, &MasterConfigEventAvatar::AvatarId>, Field<2, &MasterConfigEventAvatar::Value>>;
};

struct MasterConfigEvent
{
    /// One without a type is missing; such an event is of no use.
    MasterConfigEventMeta Meta;
    Array<MasterConfigEventPackage> Packages;
    Array<MasterConfigEventAward> Awards;
    Array<std::uint8_t> SpecificConfigData; ///< only the event type understands it
    Array<MasterConfigEventAvatar> Avatars;

    /// In whatever order its lists are.
    bool operator==(const MasterConfigEvent& other) const;

    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<Field<1, &MasterConfigEvent::Meta>, Field<2, &MasterConfigEvent::Packages>,
        Field<3, &MasterConfigEvent::Awards>, Field<4, &MasterConfigEvent::SpecificConfigData>,
        Field<5, &MasterConfigEvent::Avatars>>;
};

/// All events that the server offers.
struct MasterConfig
{
    bool Success = false;
    Array<MasterConfigEvent> Content;
    Array<std::string> Errors; ///< why there was no success

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<1, &MasterConfig::Success>, Field<2, &MasterConfig::Content>,
        Field<3, &MasterConfig::Errors>>;
};

/// Why an answer without success has no content.
std::string TextOfErrors(const std::vector<std::string>& errors);

} // namespace modules::events_core
