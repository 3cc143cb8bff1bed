#pragma once

#include "game/GameEvents.h"
#include "game/dices/RandomDices.h"

#include <functional>
#include <optional>
#include <string_view>

/// What the rules ask of the rest of the program. Each is idle as it stands here.
namespace game
{

class Board;
class CheckerHolder;
class Dice;
class PlayerBase;

/// Hints for new players. One that has something to say holds the game until it has been read.
class IExplainingGameSituationsController
{
public:
    using Continue = std::function<void()>;

    virtual ~IExplainingGameSituationsController() = default;

    virtual bool IsAnySituationRunning() const { return false; }
    virtual void OnFirstDiceThrow(Continue goOn) { goOn(); }
    virtual void OnDoMove(CheckerHolder&, Continue goOn) { goOn(); }
    virtual void OnNoPossibleTurns(PlayerBase&, Continue goOn) { goOn(); }
    virtual void OnEndTurn(Continue goOn) { goOn(); }
    virtual void OnBeforeBotMove(Continue goOn) { goOn(); }
    /// A hint may take the tap: then the game doesn't go on.
    virtual void StationViewOnClicked(CheckerHolder&, Continue goOn) { goOn(); }
    virtual void OnDiceCanNotBeUsedAfterMove(Dice&) {}
};

/// Dice that a new player is given so that the game can be explained.
class INewOnboardingRandomDicesGenerator
{
public:
    virtual ~INewOnboardingRandomDicesGenerator() = default;

    virtual std::optional<RandomDices> GetRandomDices(const PlayerBase&, const Board&) { return {}; }
};

enum class HapticVibrationType
{
    Selection = 0,
    Light = 1,
    Medium = 2,
    Heavy = 3,
    Warning = 4,
    Success = 5,
    DoubleSuccess = 6,
    Failure = 7,
};

class IVibrationController
{
public:
    virtual ~IVibrationController() = default;

    virtual void VibrateHaptic(HapticVibrationType) {}
};

/// What is sent of each step of play.
struct GameScreenActionInfo
{
    int MoveNumber = 0;
    int NumberOfMoves = 0;
    int DoubleDice = 0;
    int CountOutUser = 0;
    int CountHomeUser = 0;
    int CountBarUser = 0;
    int CountOutOpponent = 0;
    int CountHomeOpponent = 0;
    int CountBarOpponent = 0;
    int CouldLock = 0;
    int UserPipsCount = 0;
    int OpponentPipsCount = 0;
};

class IGameAnalytics
{
public:
    virtual ~IGameAnalytics() = default;

    virtual void SendGGameScreenAction(std::string_view, const GameScreenActionInfo&) {}
    virtual void SendCubeAction(std::string_view) {}
};

struct DoubleScoreWindowSettings
{
    int CubeMultiplier; ///< that the cube would show
    PlayerTypes OfferPlayerTypes;
    GameEvent<bool>& DoubleScoreAnswerDone; ///< the computer has made up its mind about the user's offer
};

/// The windows that a game opens over its table.
class IGameWindows
{
public:
    virtual ~IGameWindows() = default;

    /// Nothing covers the game, neither a window nor an advertisement.
    virtual bool IsGameOnTop() const { return true; }
    /// Calls when the game is on top again.
    virtual void OpenIntro(std::function<void()> onClosed) { onClosed(); }
    /// For an offer of the computer `onAnswered` gets the user's answer; for one of the user it is called
    /// when they have seen the computer's.
    virtual void OpenDoubleScore(const DoubleScoreWindowSettings&, std::function<void(bool)> onAnswered) = 0;
};

/// Offers a video for more uses of something.
class IGameRewards
{
public:
    virtual ~IGameRewards() = default;

    /// What it gives is in the profile when `onDone` is called. That never comes when the game is left
    /// meanwhile.
    virtual void Offer(std::string_view, std::function<void()> onDone) { onDone(); }
};

} // namespace game
