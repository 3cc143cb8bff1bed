#pragma once

#include "persistence/Outcome.h"
#include "persistence/records/Fields.h"

namespace modules::holidays
{

using persistence::Array, persistence::Field;

struct HolidayFieldSettings;

struct LevelBalance
{
    std::string LevelId;
    std::uint32_t Difficulty = 0;
    // Items of the picture, when the player sees this level's reward.
    Array<std::string> HideItemIds;
    Array<std::string> ShowItemIds;
    Array<std::string> FinalHideItemIds; ///< they go when all has been seen

    bool HasReward() const
    {
        return !HideItemIds.empty() || !ShowItemIds.empty() || !FinalHideItemIds.empty();
    }

    static constexpr std::uint8_t ClassId = 12;
    using Fields = std::tuple<Field<1, &LevelBalance::LevelId>, Field<2, &LevelBalance::Difficulty>,
        Field<3, &LevelBalance::HideItemIds>, Field<4, &LevelBalance::ShowItemIds>,
        Field<5, &LevelBalance::FinalHideItemIds>>;
};

/// A stage: the levels up to one with a reward.
struct RewardInfo
{
    int Index = 0;
    int LevelIndexFrom = 0;
    int LevelIndexTo = 0;

    bool operator==(const RewardInfo&) const = default;
};

/// The levels of all players who get this segment of the event's content.
struct SegmentBalance
{
    Array<LevelBalance> Balance; ///< as they are played
    Array<std::string> StartItemIds;

    /// -1 when there is none.
    int GetLevelIndexById(std::string_view levelId) const;
    /// Null outside of the levels.
    const LevelBalance* FindLevel(int index) const;
    int LevelCount() const { return int(Balance.size()); }

    std::vector<RewardInfo> GetRewardsInfo() const;
    /// Levels after the last reward belong to the last stage. None without rewards.
    std::optional<RewardInfo> GetRewardInfoByLevelIndex(int levelIndex) const;

    /// What the picture shows when the player has seen the rewards up to this level; -1 for none. An item
    /// that goes before it has come was there from the beginning.
    std::vector<std::string> GetItemsAfterLevel(int levelIndex) const;

    persistence::Outcome IsDataValid(bool canLevelIdBeEmpty) const;
    /// Whether the picture has all items that the levels name.
    persistence::Outcome IsDataValid(const HolidayFieldSettings& field) const;

    static constexpr std::uint16_t ContainerId = 11;
    static constexpr std::uint8_t ClassId = 11;
    using Fields = std::tuple<Field<1, &SegmentBalance::Balance>, Field<2, &SegmentBalance::StartItemIds>>;
};

enum class LevelsMode : std::uint8_t
{
    Default = 0,  ///< the event's own levels
    AnyLevel = 1, ///< whatever the player plays
};

enum class FinishEventMode : std::uint8_t
{
    Default = 0, ///< with the win
    ByTime = 1,  ///< the picture can be visited until the time is up
};

/// What there is to play in an event.
struct EventBalance
{
    Array<SegmentBalance> SegmentsBalance; ///< by the segment's number
    holidays::LevelsMode LevelsMode = {};
    holidays::FinishEventMode FinishEventMode = {};

    persistence::Outcome IsDataValid() const;

    static constexpr std::uint16_t ContainerId = 10;
    static constexpr std::uint8_t ClassId = 10;
    using Fields = std::tuple<Field<1, &EventBalance::SegmentsBalance>, Field<2, &EventBalance::LevelsMode>,
        Field<3, &EventBalance::FinishEventMode>>;
};

} // namespace modules::holidays
