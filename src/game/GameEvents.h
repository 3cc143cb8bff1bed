#pragma once

#include "engine/Event.h"
#include "game/Sides.h"
#include "profile/records/MatchRecords.h"

#include <vector>

namespace game
{

class CheckerHolder;
class PlayerBase;
struct Checker;

/// Raised by the part of a game that its group is named after. Listeners are called in the order in which
/// they came, and often one inside the other: the computer's last move ends its turn, passes the dice on and
/// throws them within the same call.
template <class... Args>
class GameEvent
{
public:
    engine::Subscription Subscribe(std::function<void(Args...)> call)
    {
        return m_event.Subscribe(std::move(call));
    }
    void Raise(Args... args) { m_event.Raise(args...); }

private:
    engine::Event<GameEvent, Args...> m_event;
};

struct BeforePlayerMoveEventData
{
    OwnerTypes OwnerType;
    int MovesCount; ///< dice that the move uses
};

struct CheckerMovedEventData
{
    OwnerTypes OwnerType; ///< the side that plays, also when the other one's checker is hit
    CheckerHolder& From;
    CheckerHolder& To;
    bool HasBeat; ///< the checker was hit and goes to its bar
    std::vector<int> UsedDices;
};

struct StepBackEventData
{
    bool HasMoves; ///< more can be taken back
    bool IsUndoAll;
};

struct MoveFinishedEventData
{
    OwnerTypes OwnerType;
    bool IsAutoMove;
};

struct BeforeThrownDicesData
{
    OwnerTypes OwnerType;
    bool IsFirstThrow;
};

struct PlayerSelectedEventData
{
    OwnerTypes OwnerType;
    bool IsGameContinued;
    bool IsFirstMove;
};

struct PipsLeftChangedEventData
{
    int WhitePipsLeft;
    int BlackPipsLeft;
};

struct CubeControllerEventsData
{
    bool IsUser;
};

struct GameFinishedEventData
{
    bool PlayerWon = false;
    int Score = 0;
    bool IsMatchFinished = false; ///< the match is over
    int UserPoints = 0;
    int OpponentPoints = 0;
    int RoundAmount = 0; ///< games of this match, with this one
    int UserDoubletsCount = 0;
    int OpponentDoubletsCount = 0;
};

/// All that happens in one game.
struct GameEvents
{
    struct
    {
        GameEvent<const BeforePlayerMoveEventData&> BeforePlayerMove;
        /// One die of a longer move was played.
        GameEvent<> AfterPlayerMovePart;
        GameEvent<> AfterPlayerMove;
        GameEvent<const CheckerMovedEventData&> CheckerMoved;
        GameEvent<OwnerTypes> LastCheckerMovedToHome;
        GameEvent<Checker&> CheckerSelected;
        /// The user tapped somewhere while their checker waits on the bar; none for a tap beside all.
        GameEvent<CheckerHolder*> SelectedHolderWithCheckerInBar;
    } Board;

    struct
    {
        GameEvent<PlayerBase&> BeforeActivatePlayer;
        GameEvent<> AfterActivatePlayer;
        /// The turn ends by itself when true, else where the user has a button for it.
        GameEvent<bool> MovesEnded;
        GameEvent<PlayerBase&> NoPossibleTurns;
        /// After every undo, when moves and dice are up to date.
        GameEvent<const StepBackEventData&> StepBack;
        /// The turn has passed, and the next side hasn't thrown yet.
        GameEvent<> AfterTurn;
        GameEvent<bool> BeforeScheduleAutocompleteSetup;
    } Players;

    struct
    {
        /// A turn is over.
        GameEvent<const MoveFinishedEventData&> MoveFinished;
        GameEvent<> DisabledEndTurnButtonClicked;
    } EndTurn;

    struct
    {
        GameEvent<const BeforeThrownDicesData&> BeforeDicesThrown;
        GameEvent<const profile::ThrownDicesData&> DicesThrown;
        GameEvent<> AnimationFinished;
    } Dices;

    struct
    {
        GameEvent<> IntroFinished;
        /// Only of a new game.
        GameEvent<const profile::ThrownDicesData&> BeforePlayerSelected;
        GameEvent<const PlayerSelectedEventData&> PlayerSelected;
    } FirstMove;

    /// Throw the dice of the side whose turn it is.
    GameEvent<> OnRollDices;

    struct
    {
        GameEvent<const StepBackEventData&> StepBack;
        GameEvent<const StepBackEventData&> StepPartBack;
        GameEvent<> UndoDisabledButtonClicked;
    } Undo;

    struct
    {
        GameEvent<bool> OnAutocompleteChanged;
    } Autocomplete;

    struct
    {
        GameEvent<const CubeControllerEventsData&> DoubleScoreProposed;
        GameEvent<const CubeControllerEventsData&> DoubleScoreAccepted;
        GameEvent<const CubeControllerEventsData&> DoubleScoreDeclined;
        /// The computer has made up its mind.
        GameEvent<bool> DoubleScoreAnswerDone;
    } Cube;

    GameEvent<const PipsLeftChangedEventData&> PipsLeftChanged;

    struct
    {
        /// In a lesson, before the game begins: the side that plays, and whether it has hit a checker.
        GameEvent<OwnerTypes, bool> CheckerMoved;
    } Tutorial;

    struct
    {
        /// Before anything is booked.
        GameEvent<> GameOver;
        GameEvent<const GameFinishedEventData&> GameFinished;
    } Finish;
};

} // namespace game
