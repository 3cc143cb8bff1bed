#pragma once

#include "engine/Event.h"
#include "engine/Math.h"
#include "game/Sides.h"

#include <optional>
#include <span>

/// What the rules need of the table. There are two of it: the one on screen, and one without pictures, which
/// answers soon after the call that asked. The rules never learn which they have.
namespace game
{

enum class StationStates
{
    Normal = 0,
    Selected = 1,
    PossibleMove = 2,
    ImpossibleMove = 3,
};

enum class CheckerLocation
{
    Bar = 0,
    Home = 1,
    Station = 2,
};

enum class DiceStates
{
    Hidden = 0,
    Active = 1,
    Used = 2,
    CanNotUse = 3,
};

enum class DiceTypes
{
    Single = 1, ///< one die, to find out who begins
    Double = 2,
};

enum class Motion
{
    Instant,
    Animated,
    Hit, ///< of a checker: off its point, onto the bar
};

/// Places are relative to the board; the smaller depth is nearer.
class ICheckerView
{
public:
    virtual ~ICheckerView() = default;

    /// An animated move ends with `onFinish`, then `CheckerLanded` of the board. An instant one is over when
    /// the call returns, and nobody hears of it but `onFinish`. Returns for how many seconds it will move.
    virtual float MoveToPosition(engine::Vector3 position, std::function<void()> onFinish, Motion motion) = 0;
    virtual void SetPosition(engine::Vector3 position) = 0;
    virtual void SetCheckerLocation(CheckerLocation location) = 0;
    virtual void SetIsStacked(bool isStacked) = 0;
    /// Lifts it, in the direction in which its point opens.
    virtual void Select(bool isBottomStation, bool isSelected) = 0;
    /// Takes it off the board, out of any motion.
    virtual void Remove() = 0;
    /// No move is shorter. 0 for none.
    virtual void SetMinAnimationTime(float seconds) = 0;
};

/// A place that holds checkers, from the lowest to the top one.
class ICheckerSpotView
{
public:
    virtual ~ICheckerSpotView() = default;

    /// Where the last of so many checkers lies.
    virtual engine::Vector3 SpotPosition(int checkersCount) const = 0;
    /// After a change, when the checker that came has landed.
    virtual void UpdateView(std::span<ICheckerView* const> checkers) = 0;
};

class IStationView : public ICheckerSpotView
{
public:
    virtual bool IsBottom() const = 0;
    virtual void SetState(StationStates state, int checkersCount) = 0;
    /// The circle of a move's target, where a checker also rests on its way to another point.
    virtual engine::Vector3 GetCirclePosition(int checkersCount) const = 0;
};

class IBarView : public ICheckerSpotView
{
public:
    /// The number of checkers makes room for one that is selected.
    virtual void MoveCounterForSelectedChecker() = 0;
    virtual void ResetCounterPosition() = 0;
};

class IHomeView : public ICheckerSpotView
{
public:
    virtual void Highlight(bool isHighlighted, int checkersCount) = 0;
    /// How many of a side's checkers have come home, of those that must before it may bear off.
    virtual void SetCheckersLeftToOpen(int checkersInHome, int checkersOnBoard, bool isAnimated) = 0;
};

class IDiceView
{
public:
    virtual ~IDiceView() = default;

    virtual void SetState(DiceStates state, Motion motion) = 0;
    virtual void SetSide(int side) = 0;
    // The opening throw: the loser's die goes, and the winner gets a second one.
    virtual void PlayFirstMoveShowAnimation(std::function<void()> onFinish) = 0;
    virtual void PlayFirstMoveHideAnimation(std::function<void()> onFinish) = 0;
};

struct ThrowSteps
{
    std::function<void()> OnStart;
    std::function<void()> OnOneFrameBeforeFinish;
    std::function<void()> OnFinish;
};

class IBoardView
{
public:
    virtual ~IBoardView() = default;

    virtual IStationView& Station(int id) = 0;
    virtual IBarView& Bar(OwnerTypes owner) = 0;
    virtual IHomeView& Home(OwnerTypes owner) = 0;
    /// 15 for each side.
    virtual ICheckerView& Checker(OwnerTypes owner, int index) = 0;
    /// 4 for each side: the upper pair, 2 and 3, is shown for a doublet.
    virtual IDiceView& Dice(OwnerTypes owner, int index) = 0;

    virtual void PlayThrow(OwnerTypes owner, DiceTypes type, bool isFirstThrow, ThrowSteps steps) = 0;
    /// Makes four dice of the side's two.
    virtual void PlayDoublet(OwnerTypes owner, std::function<void()> onFinish) = 0;

    virtual bool IsAnyCheckerMoving() const = 0;
    /// The side whose checker has landed.
    virtual engine::EventSource<OwnerTypes>& CheckerLanded() = 0;
    /// The number of a point, or of a home; none for a tap beside them.
    virtual engine::EventSource<std::optional<int>>& HolderTapped() = 0;
};

/// Says that a throw can't be played.
class INoPossibleTurnsView
{
public:
    virtual ~INoPossibleTurnsView() = default;

    virtual void PlayAnimation(bool needSound, std::function<void()> onComplete) = 0;
    /// The next side may go on while the message fades.
    virtual engine::EventSource<>& OnBeforeHide() = 0;
};

/// A button on the board, at the side of the player whose turn it is.
class IBoardButton
{
public:
    virtual ~IBoardButton() = default;

    virtual void Show(bool isShown) = 0;
    virtual void Enable(bool isEnabled) = 0;
    virtual void SetParent(OwnerTypes owner) = 0;
    virtual engine::EventSource<>& Clicked() = 0;
    virtual engine::EventSource<>& DisabledClicked() = 0;
};

class ICubeButton : public virtual IBoardButton
{
public:
    virtual void SetCubeMultiplier(int multiplier) = 0;
};

class IAutocompleteButton
{
public:
    virtual ~IAutocompleteButton() = default;

    virtual void Show(bool isShown) = 0;
    virtual void Enable(bool isEnabled) = 0;
    virtual void SetIsInProgress(bool isInProgress) = 0;
    /// Switched by the user.
    virtual engine::EventSource<bool>& OnAutocompleteChanged() = 0;
};

/// All that a game is played with.
struct TableViews
{
    IBoardView& Board;
    INoPossibleTurnsView& NoPossibleTurns;
    IBoardButton& EndTurn;
    IBoardButton& Undo;
    IBoardButton& Roll;
    ICubeButton& Cube;
    IAutocompleteButton& Autocomplete;
};

} // namespace game
