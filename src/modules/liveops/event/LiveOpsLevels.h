#pragma once

#include "modules/liveops/event/LiveOpsEventProgress.h"

namespace modules::liveops
{

enum class LiveOpsLevelState
{
    Locked = 0,
    Unlocked = 1,
    Played = 2, ///< begun
    Complete = 3,
};

struct LiveOpsLevel
{
    int Stage = 0; ///< from 0
    int Difficulty = 0;
    int LevelNum = 0; ///< its place in the event, from 1
    LiveOpsLevelState State = LiveOpsLevelState::Unlocked;
    float Progress = 0;
    std::string LevelId; ///< by which the game knows it
    std::string ProgressData;
    int BgId = 0;

    bool operator==(const LiveOpsLevel&) const = default;

    using Fields = std::tuple<Member<&LiveOpsLevel::Stage>, Member<&LiveOpsLevel::Difficulty>,
        Member<&LiveOpsLevel::LevelNum>, Member<&LiveOpsLevel::State>, Member<&LiveOpsLevel::Progress>,
        Member<&LiveOpsLevel::LevelId>, Member<&LiveOpsLevel::ProgressData>, Member<&LiveOpsLevel::BgId>>;
};

// The levels of an event, as its level pack lists them.

struct LiveOpsSequenceLevel
{
    int S = 0; ///< its stage
    int D = 0; ///< its difficulty
    std::string Id;
    int B = 0; ///< its background

    using Fields = std::tuple<Member<&LiveOpsSequenceLevel::S>, Member<&LiveOpsSequenceLevel::D>,
        Member<&LiveOpsSequenceLevel::Id>, Member<&LiveOpsSequenceLevel::B>>;
};

/// What is won with so many complete levels, whichever they are.
struct LiveOpsSequenceReward
{
    static constexpr std::string_view Award = "award";

    std::string type; ///< "award", or a member of `LiveOpsRewardType` in any letters
    int level = 0;
    int value = 0; ///< how much; of an award the number that the configuration gives it

    using Fields = std::tuple<Member<&LiveOpsSequenceReward::type>, Member<&LiveOpsSequenceReward::level>,
        Member<&LiveOpsSequenceReward::value>>;
};

struct LiveOpsSequence
{
    std::vector<LiveOpsSequenceLevel> Levels;
    std::vector<LiveOpsSequenceReward> Rewards;

    using Fields = std::tuple<Member<&LiveOpsSequence::Levels>, Member<&LiveOpsSequence::Rewards>>;
};

/// The levels as the player has left them. An event keeps a record of its own kind.
struct LiveOpsStageBasedProgress
{
    std::string Version; ///< of the level pack
    std::vector<LiveOpsLevel> Levels;
    std::vector<LiveOpsSequenceReward> Rewards;
    /// Levels that were won, and have gone with an earlier version: they may come back.
    std::vector<std::string> WonEarlier;

    /// One more than the highest stage.
    int GetStagesCount() const;
    /// That of the first level that isn't complete; behind the last one when all are.
    int GetOpenStage() const;
    /// Of all stages, or of one.
    int GetIncompleteCount() const;
    int GetIncompleteCount(int stage) const;
    int GetCompleteCount() const { return int(Levels.size()) - GetIncompleteCount(); }
    std::vector<LiveOpsLevel> GetLevels(int stage) const;
    // Null when there is none.
    LiveOpsLevel* GetLevel(std::string_view levelId);
    const LiveOpsLevel* GetLevel(std::string_view levelId) const;
    LiveOpsLevel* GetFirstIncompleteLevel();
    const LiveOpsLevel* GetFirstIncompleteLevel() const;
    const LiveOpsLevel* GetLastCompleteLevel() const;
    /// Takes over what has come further on another device. Games lie on the one where they were begun, so
    /// only complete levels count. True when something has changed.
    bool Merge(const LiveOpsStageBasedProgress& other);
    /// Something can always be played: the first level that isn't complete opens. Null when nothing has
    /// changed.
    LiveOpsLevel* OpenNextLevel();
    /// After how many complete levels there is an award.
    std::vector<int> GetLevelsWithAward() const;

    using Fields =
        std::tuple<Member<&LiveOpsStageBasedProgress::Version>, Member<&LiveOpsStageBasedProgress::Levels>,
            Member<&LiveOpsStageBasedProgress::Rewards>, Member<&LiveOpsStageBasedProgress::WonEarlier>>;
};

} // namespace modules::liveops
