#pragma once

#include "game/Sides.h"

#include <cstdint>
#include <string>

namespace game
{

/// In what a game is played.
enum class GameModeType
{
    Default = 0,
    Tutorial = 1,
    DailyChallenge = 2,
    LiveOps = 3,
    EventsCore = 5,
};

/// Who plays.
enum class GameplayType
{
    PvP = 0,
    PvB = 1,
    BvB = 2,
    Autocomplete = 3,
};

/// What a game is about. Its kind decides which records it is kept in.
struct DefaultGameData
{
    explicit DefaultGameData(int levelId = -1) : LevelId(levelId) {}
    virtual ~DefaultGameData() = default;

    int LevelId = -1; ///< -1 starts from the usual position
    float LevelProgress = 0;
    OwnerTypes UserColor = OwnerTypes::White;
    game::GameplayType GameplayType = game::GameplayType::PvB;

    bool HasLevelProgress() const { return LevelProgress > 0 && LevelProgress < 1; }
    void ResetLevelProgress() { LevelProgress = 0; }
};

struct DailyChallengeGameData final : DefaultGameData
{
    DailyChallengeGameData(int levelId, std::string levelDate)
        : DefaultGameData(levelId), LevelDate(std::move(levelDate))
    {
    }

    std::string LevelDate;
};

struct LiveOpsGameData final : DefaultGameData
{
    explicit LiveOpsGameData(int levelId) : DefaultGameData(levelId) {}

    int Time1S = 0; // seconds of play
};

struct EventsCoreGameData final : DefaultGameData
{
    EventsCoreGameData(std::uint32_t eventId, int levelId) : DefaultGameData(levelId), EventId(eventId) {}

    std::uint32_t EventId;
    int Time1S = 0;
};

} // namespace game
