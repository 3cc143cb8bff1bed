#pragma once

#include "game/Game.h"
#include "profile/TutorialSettings.h"
#include "table/board/BoardView.h"
#include "table/hints/HintServices.h"
#include "table/window/GameWindowController.h"
#include "ui/windows/WindowsManager.h"

namespace table
{

/// What situations look at, and show themselves with.
struct GameSituationsSharedData
{
    game::Game& Game;
    profile::UserProfileManager& Profile;
    table::BoardView& BoardView;
    GameWindowController& Window;
    ui::IWindowsManager& Windows;
    HintServices Hints;
    /// Carries what waits; it ends with the game.
    engine::Component& Scene;
    /// When the present turn began.
    bool WasUserHomeOpen = false;

    const profile::TutorialSettings& Tutorial() const { return Profile.TutorialSettings; }
    game::PlayerBase* ActivePlayer() const { return Game.PlayersController.ActivePlayer(); }
    bool IsUserHomeOpen() const { return Game.Board().Home(Game.UserColor()).IsOpen(); }
};

/// When a situation may come up.
enum class GameSituationHook
{
    FirstDiceThrow,
    NoPossibleTurns,
    StationClicked,
    BeforeBotMove,
    EndTurn,
    DoMove,
    DiceCanNotBeUsed,
    BeforeActivatePlayer,
    CheckerSelected,
    SelectedHolderWithCheckerInBar,
    HomeOpen,
};

/// What has just happened: as much of it as the hook tells.
struct GameSituationMoment
{
    game::PlayerBase* Player = nullptr;
    game::CheckerHolder* Holder = nullptr; ///< tapped, or the target of a move
    game::Checker* Checker = nullptr;
    const game::Dice* Dice = nullptr;
};

using SituationTest = bool (*)(const GameSituationsSharedData&, const GameSituationMoment&);
using SituationAction = void (*)(const GameSituationsSharedData&, const GameSituationMoment&);

/// Explained with a text box: the game waits for its button.
struct PopoverLook
{
    std::string TextKey;
    std::vector<ElementAboveBackground> ElementsAboveBackground = {};
    /// What else stays bright, or is marked.
    SituationAction LightUp = nullptr;
    /// With the button.
    SituationAction OnOk = nullptr;
    float TextSize = 15;
    /// The padlock of the user's home moves first.
    bool WaitsForHome = false;
};

/// Explained with a tip: the game goes on.
struct TooltipLook
{
    TooltipType Type;
    engine::Vector2 (*Place)(const GameSituationsSharedData&, const GameSituationMoment&);
    bool ClosesByTimer = false;
};

/// A rule that is explained when it comes up.
struct GameSituation
{
    std::string_view Name;
    std::vector<GameSituationHook> Hooks;
    SituationTest IsActive;
    std::variant<PopoverLook, TooltipLook> Look;
    /// Empty: nobody is told.
    std::string ScreenId = {};
    /// Explained once: its flag in the player's record.
    bool (*WasShown)(const profile::TutorialSettings&) = nullptr;
    void (*SetShown)(profile::UserProfileManager&) = nullptr;
    /// Else only for those who are new to the game.
    bool IsForEverybody = false;
    /// More that must hold when the game begins.
    bool (*CanOccur)(const GameSituationsSharedData&) = nullptr;
    /// It is reported again when it is shown.
    bool IsReportedTwice = false;
    /// A tip that went by itself is reported without an action.
    bool IsTimerReported = false;
};

/// Those that can come up in this game. The first of a hook that is active is explained.
std::vector<GameSituation> FindGameSituations(const GameSituationsSharedData& shared);

} // namespace table
