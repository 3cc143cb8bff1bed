#pragma once

#include "engine/Subscriptions.h"
#include "game/GameContext.h"
#include "game/turn/PlayerBase.h"

namespace game
{

/// Carries out the moves of the player whose turn it is, from the holders that they select.
class BoardController
{
public:
    explicit BoardController(GameContext& game);

    /// False when the holder isn't a target of the move that is lit up. A hint may hold the move.
    bool MoveTo(CheckerHolder* holder);
    bool CanMoveTo(const CheckerHolder* holder) const;
    bool HighlightMoveFromBar();
    void UnselectChecker();
    Checker* SelectedChecker() const { return m_selectedChecker; }

    /// A checker is on its way from point to point, forwards or back. Taps wait.
    bool IsDoingMoveWithSeparateSteps = false;

private:
    void PlayerOnHolderSelected(CheckerHolder* holder);
    void SetCurrentPlayer(PlayerBase& player);
    const Move* GetMoveFromHolder(const CheckerHolder* holder) const;

    void HighlightMove(Move move);
    void UnhighlightMove();
    void SelectChecker(CheckerHolder& holder, bool isBottomStation);
    void DeselectChecker();

    engine::Routine DoMoveTo(Move move, Step step);
    void DoWholeMove(const Move& move, const Step& step);
    engine::Routine DoMoveWithSeparateSteps(Move move, Step step);
    void BeatOpponentChecker(CheckerHolder* holder, std::span<const int> usedDices);
    CheckerHolder& GetLanding(const CheckerHolder& from, int pips) const;

    GameContext& m_game;
    PlayerBase* m_currentPlayer = nullptr;
    std::optional<Move> m_highlightedMove;
    Checker* m_selectedChecker = nullptr;
    bool m_isFinished = false;
    engine::Subscription m_holderSelected;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
