#pragma once

#include "engine/Component.h"
#include "game/GameData.h"
#include "game/GameEvents.h"
#include "game/GameRules.h"
#include "game/GameServices.h"
#include "game/board/Board.h"
#include "profile/UserProfileManager.h"

namespace game
{

/// What a game asks of the program around it.
struct GameServices
{
    profile::UserProfileManager& Profile;
    const profile::ExtendedParams& Params;
    IExplainingGameSituationsController& Hints;
    INewOnboardingRandomDicesGenerator& LoadedDices;
    IVibrationController& Vibration;
    IGameAnalytics& Analytics;
    IGameWindows& Windows;
    IGameRewards& Rewards;
};

/// What the parts of one game share.
struct GameContext : GameServices
{
    /// With the checkers where the profile has them, unless it is the tutorial.
    GameContext(const GameServices& services, engine::Component& scene, GameModeType mode,
        const DefaultGameData& data, TableViews& views);

    /// Carries the game's routines, which end with it.
    engine::Component& Scene;
    GameModeType Mode;
    const DefaultGameData& Data;
    TableViews& Views;
    game::Board Board;
    GameEvents Events;
    GameRules Rules;
};

} // namespace game
