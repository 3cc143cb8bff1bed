#pragma once

#include "game/bot/IBotScoreSystem.h"

#include <span>
#include <vector>

namespace game
{

/// One checker's move with one die. Places are those of `Position`: for Black's holders take 23 minus them.
struct BotMove
{
    int From = 0;
    int To = 0;
    int Dice = 0;

    bool operator==(const BotMove&) const = default;
};

struct MovesSequence
{
    std::vector<BotMove> Moves;
    bool WasHomeFullAfterMoves = false;
};

enum class HitsRule
{
    Any,
    AtMostOne, ///< while the player hasn't been told what the bar is
};

/// The computer's search: every order in which the dice can be played, and the board that scores highest.
class BotMovesSystem
{
public:
    explicit BotMovesSystem(IBotScoreSystem& scoreSystem) : m_scoreSystem(scoreSystem) {}

    /// The best way to play all dice, or the best single move where they can't all be played. Without a move
    /// when there is none. Equal scores leave the sequence that is found first: dice in their order, the
    /// rearmost checkers first.
    MovesSequence GetMovesSequence(
        const Position& position, std::span<const int> dices, HitsRule hitsRule = HitsRule::Any);

private:
    void Search(const Position& position, std::span<const int> dices);
    void SearchPair(const Position& position, int first, int second, std::uint32_t triedSources);
    void SearchEqual(const Position& position, int dice, int count, int lastSource);
    template <class GoOn>
    void ForEachMove(const Position& position, std::uint32_t sources, int dice, GoOn goOn);
    void TryToStore(const Position& position);

    IBotScoreSystem& m_scoreSystem;
    HitsRule m_hitsRule = HitsRule::Any;
    int m_opponentOnBar = 0;

    std::vector<BotMove> m_moves; // the way to the board that is looked at
    MovesSequence m_best;
    float m_bestScore = 0;
    int m_bestHits = 0;
};

} // namespace game
