/*
 * Plays a network against itself and finds how its weights should change, but leaves the change to
 * others. Play goes turn by turn and keeps the boards; when one ends the game, LearnFromGame walks
 * back through them and Learn adds up the slopes. A game may outlast a call of Play: its boards
 * then wait for the next one, and the slopes are those of games that ended in this call.
 */
#include "tools/trainer/Table.h"

namespace trainer
{

using game::BoardInputs;
using game::BotAIData;
using game::Position;

namespace
{

/// What the network should answer for a won game. A gammon is worth a little more than a single game, not
/// twice as much: that would cost wins and gain no points.
float Worth(const Position& won)
{
    // A multiplier of 1 gives 0.78, 2 gives 0.89 and 3 gives 1.
    return 1 - float(3 - won.PointsMultiplier()) / 9;
}

} // namespace

// Members are built in the order of their declaration: the dice refer to m_random, and the players
// are made from the scores.
Table::Table(const BotAIData& network, int advantage, std::uint64_t seed)
    : m_network(network), m_random(seed), m_dice(advantage, m_random),
      m_sideInputs{BoardInputs::Side, advantage > 0 ? BoardInputs::SideWithBetterDice : BoardInputs::Side},
      m_scores{
          game::BotScoreSystemAI(network, m_sideInputs[0]), game::BotScoreSystemAI(network, m_sideInputs[1])},
      m_players{game::BotMovesSystem(m_scores[0]), game::BotMovesSystem(m_scores[1])}
{
}

void Table::Play(int turns, float lambda)
{
    m_slopes = {};
    m_learnedBoards = 0;
    for (; turns > 0; --turns)
    {
        PlayTurn();
        if (!m_boards.back().IsHomeFull()) continue;

        LearnFromGame(lambda);
        m_boards.clear();
        ++m_finishedGames;
    }
}

void Table::PlayTurn()
{
    const bool isFirst = m_boards.empty();
    m_side = isFirst ? m_random.Range(0, 2) : 1 - m_side;
    if (isFirst) m_dice.BeginGame();
    game::RandomDices thrown = m_dice.Throw(m_side);
    // A game can't open with a doublet, so the same side throws again.
    while (isFirst && thrown.IsDoublet())
        thrown = m_dice.Throw(m_side);

    const Position position = isFirst ? Position::Start() : m_boards.back().Turned();
    m_boards.push_back(PlayThrow(position, thrown, m_players[m_side]));
}

void Table::LearnFromGame(float lambda)
{
    float worth = Worth(m_boards.back());
    int side = m_side;
    // Starts at the last board but one, as the rules settle the worth of the last. What is good
    // for one side is bad for the other, hence 1 - worth. With lambda 0.5, a win of 0.78 gives the
    // board before it a target of 0.22; if the network answers 0.4, that board is worth 0.31 and
    // the one before aims at 0.69.
    for (std::size_t i = m_boards.size() - 1; i-- > 0;)
    {
        side = 1 - side;
        const float target = 1 - worth;
        worth = lambda * target + (1 - lambda) * Learn(m_boards[i], side, target);
    }
    m_learnedBoards += int(m_boards.size()) - 1;
}

/// Adds the slopes for one board and returns the network's answer.
float Table::Learn(const Position& position, int side, float target)
{
    m_scores[side].BeginTurn(position);
    const float answer = m_scores[side].GetScore(position);
    // For a sigmoid output and cross-entropy as the error, the slope by the output's sum is just
    // this difference.
    const float slope = answer - target;

    BotAIData::Hidden hidden = m_scores[side].HiddenSums();
    for (std::size_t i = 0; i < hidden.size(); ++i)
    {
        BotAIData::Sigmoid(hidden[i]);
        m_slopes.Output0Weight[i] += slope * hidden[i];
        // From here on hidden[i] is the slope by the unit's sum, no longer its output, so the
        // output's weight has to be served first.
        hidden[i] *= slope * m_network.Output0Weight[i] * (1 - hidden[i]);
        m_slopes.Hidden0Bias[i] += hidden[i];
        // The side's input is simply on, so it gets the same slope as the bias.
        m_slopes.Hidden0Weight[m_sideInputs[side]][i] += hidden[i];
    }
    m_slopes.Output0Bias += slope;
    for (const game::InputChange& input : BoardInputs({}, position))
        for (std::size_t i = 0; i < hidden.size(); ++i)
            m_slopes.Hidden0Weight[input.Input][i] += input.By * hidden[i];
    return answer;
}

} // namespace trainer
