#include "game/bot/BotMovesSystem.h"

namespace game
{

MovesSequence BotMovesSystem::GetMovesSequence(
    const Position& position, std::span<const int> dices, HitsRule hitsRule)
{
    m_hitsRule = hitsRule;
    m_opponentOnBar = position.OpponentOnBar;
    m_best = {};
    m_scoreSystem.BeginTurn(position);

    Search(position, dices);
    if (m_best.Moves.empty())
        for (const int& dice : dices)
            Search(position, {&dice, 1});
    return std::move(m_best);
}

// A board that was scored before can't win any more, so neither function looks for a second way to it.
void BotMovesSystem::Search(const Position& position, std::span<const int> dices)
{
    if (dices.size() == 2 && dices[0] != dices[1])
    {
        SearchPair(position, dices[0], dices[1], 0);
        SearchPair(position, dices[1], dices[0], position.Sources(dices[0]));
    }
    else if (!dices.empty())
    {
        SearchEqual(position, dices[0], int(dices.size()), Position::Bar);
    }
}

/// Without second moves from `triedSources`: those that were possible at once have been played in the other
/// order.
void BotMovesSystem::SearchPair(const Position& position, int first, int second, std::uint32_t triedSources)
{
    ForEachMove(position, position.Sources(first), first,
        [&](const Position& next)
        {
            if (next.IsHomeFull()) return TryToStore(next);

            ForEachMove(next, next.Sources(second) & ~triedSources, second,
                [this](const Position& last) { TryToStore(last); });
        });
}

/// Without moves from behind `lastSource`: of all orders the one from the rear comes first.
void BotMovesSystem::SearchEqual(const Position& position, int dice, int count, int lastSource)
{
    if (count == 0 || position.IsHomeFull()) return TryToStore(position);

    ForEachMove(position, position.Sources(dice) & ((2u << lastSource) - 1), dice,
        [&](const Position& next) { SearchEqual(next, dice, count - 1, m_moves.back().From); });
}

template <class GoOn>
void BotMovesSystem::ForEachMove(const Position& position, std::uint32_t sources, int dice, GoOn goOn)
{
    while (sources != 0)
    {
        const int source = std::bit_width(sources) - 1;
        sources -= 1u << source;
        Position next = position;
        const int target = next.Move(source, dice);
        m_moves.push_back({source, target, dice});
        goOn(next);
        m_moves.pop_back();
    }
}

void BotMovesSystem::TryToStore(const Position& position)
{
    const bool isHomeFull = position.IsHomeFull();
    const float score =
        isHomeFull ? std::numeric_limits<float>::infinity() : m_scoreSystem.GetScore(position);
    // Nobody enters from the bar after the last checker is home.
    const int hits = isHomeFull || m_hitsRule == HitsRule::Any ? 0 : position.OpponentOnBar - m_opponentOnBar;

    const bool isBetter = score > m_bestScore || m_bestHits > 1;
    if (!m_best.Moves.empty() && (hits > 1 || !isBetter)) return;

    m_best.Moves = m_moves;
    m_best.WasHomeFullAfterMoves = isHomeFull;
    m_bestScore = score;
    m_bestHits = hits;
}

} // namespace game
