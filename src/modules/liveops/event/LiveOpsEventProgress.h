#pragma once

#include "engine/EnumNames.h"
#include "modules/liveops/LiveOpsConfig.h"

namespace modules::liveops
{

/// Only moves on. The numbers are stored; below `Started` an event hasn't begun.
enum class LiveOpsEventState
{
    Idle = 0,
    Started = 20,
    Lost = 30, ///< time ran out after something was won
    Won = 40,
    Missed = 50, ///< time ran out with nothing won
};

enum class LiveOpsRewardType
{
    Hint = 0,
    Postcard = 100,
    Medal = 101,
    Custom = 200,
    Custom1 = 201,
    Custom2 = 202,
    Custom3 = 203,
    Custom4 = 204,
};

/// Something that was won.
struct LiveOpsRewardItem_v3
{
    std::uint32_t Id = 0; ///< of a medal's award
    LiveOpsRewardType Type = LiveOpsRewardType::Hint;
    int Data = 0; ///< how much

    bool operator==(const LiveOpsRewardItem_v3&) const = default;

    using Fields = std::tuple<Member<&LiveOpsRewardItem_v3::Id>, Member<&LiveOpsRewardItem_v3::Type>,
        Member<&LiveOpsRewardItem_v3::Data>>;
};

struct LiveOpsProgressKeyValue
{
    std::string Key;
    std::optional<std::string> Value;

    using Fields = std::tuple<Member<&LiveOpsProgressKeyValue::Key>, Member<&LiveOpsProgressKeyValue::Value>>;
};

/// How far the player has come in an event. Dates are on the device's clock, as the digits yyyyMMddHHmmss.
struct LiveOpsEventProgress
{
    // Names of custom values, as they are stored. Most are flags: set when they are there.
    static constexpr const char* Tutorial = "Tutorial";
    static constexpr const char* Finished = "Finished";
    static constexpr const char* GeScreen = "GeScreen"; ///< its screen was seen
    static constexpr const char* HasDoneLevels = "HasDoneLevels";
    static constexpr const char* LastLevel = "LastLevel"; ///< the player knows that time is over
    static constexpr const char* StartEvent = "StartEvent";
    /// With "1" when the banner led to the screen already.
    static constexpr const char* BannerShown = "BannerShowed";
    static constexpr const char* WasInitialized = "WasInitialized";
    static constexpr const char* SegmentChosen = "SegmentChosen";
    /// Each medal that was won has a value "Medal" with its number.
    static constexpr const char* MedalsCounted = "MedalsCounted";

    std::string EventId;
    LiveOpsEventState State = LiveOpsEventState::Idle;
    LiveopsEventConditionsMeta Current;
    int EventStage = 0; ///< the first one that isn't finished
    std::int64_t StartTimeLong = 0;
    std::int64_t FinishTimeLong = 0;
    std::int64_t ActualFinishTimeLong = 0;
    std::vector<LiveOpsProgressKeyValue> CustomValues;
    std::vector<LiveOpsProgressKeyValue> NotSyncableCustomValues; ///< of this device alone
    std::optional<std::vector<LiveOpsRewardItem_v3>> NotVisitedRewards;
    std::vector<std::string> CompletedOnBoardingSteps;
    int Segment = 0; ///< which of the event's contents the player has

    static LiveOpsEventProgress GetStartProgress(int eventId);

    /// True when something has changed. The same value again is no change.
    bool SetCustomValue(const std::string& key, const std::optional<std::string>& value = {});
    bool IsCustomValue(std::string_view key) const;
    /// Empty for a flag, and where there is none.
    std::string GetCustomValue(std::string_view key) const;
    bool SetNonSyncableCustomValue(const std::string& key, const std::string& value);
    std::optional<std::string> GetNonSyncableCustomValue(std::string_view key) const;

    // The same event on another of the player's devices.
    /// Not once both have begun with other contents.
    bool IsNeedToMerge(const LiveOpsEventProgress& other) const;
    /// Takes over what has come further there. True when something has changed.
    bool Merge(const LiveOpsEventProgress& other);

    static constexpr std::string_view ProgressName = "LiveOpsEventProgress";
    using Fields = std::tuple<Member<&LiveOpsEventProgress::EventId>, Member<&LiveOpsEventProgress::State>,
        Member<&LiveOpsEventProgress::Current>, Member<&LiveOpsEventProgress::EventStage>,
        Member<&LiveOpsEventProgress::StartTimeLong>, Member<&LiveOpsEventProgress::FinishTimeLong>,
        Member<&LiveOpsEventProgress::ActualFinishTimeLong>, Member<&LiveOpsEventProgress::CustomValues>,
        Member<&LiveOpsEventProgress::NotSyncableCustomValues>,
        Member<&LiveOpsEventProgress::NotVisitedRewards>,
        Member<&LiveOpsEventProgress::CompletedOnBoardingSteps>, Member<&LiveOpsEventProgress::Segment>>;
};

} // namespace modules::liveops

/// Or medals have no name.
template <>
inline constexpr std::array engine::MembersAbove63<modules::liveops::LiveOpsRewardType>{
    modules::liveops::LiveOpsRewardType::Postcard, modules::liveops::LiveOpsRewardType::Medal,
    modules::liveops::LiveOpsRewardType::Custom, modules::liveops::LiveOpsRewardType::Custom1,
    modules::liveops::LiveOpsRewardType::Custom2, modules::liveops::LiveOpsRewardType::Custom3,
    modules::liveops::LiveOpsRewardType::Custom4};
