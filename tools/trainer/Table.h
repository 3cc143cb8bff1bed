#pragma once

#include "game/bot/BotScoreSystemAI.h"
#include "game/bot/SelfPlay.h"
#include "tools/trainer/Dice.h"

namespace trainer
{

/// An endless row of games that a network plays against itself, and what finished ones teach. All chance
/// comes from the table's own source, so it learns the same on any number of cores.
class Table
{
public:
    /// The second side throws dice that are better by `advantage` pips a set.
    Table(const game::BotAIData& network, int advantage, std::uint64_t seed);
    Table(const Table&) = delete;

    /// Plays on. `lambda` is what a board's target owes to the rest of its game; what is missing to 1 is owed
    /// to the network's own answer for the board that followed.
    void Play(int turns, float lambda);

    /// How the error over all boards learned in the last `Play` changes with each weight.
    const game::BotAIData& Slopes() const { return m_slopes; }
    int LearnedBoards() const { return m_learnedBoards; }
    std::int64_t FinishedGames() const { return m_finishedGames; }

private:
    void PlayTurn();
    void LearnFromGame(float lambda);
    float Learn(const game::Position& position, int side, float target);

    const game::BotAIData& m_network;
    engine::Random m_random;
    Dice m_dice;
    std::array<int, 2> m_sideInputs;
    std::array<game::BotScoreSystemAI, 2> m_scores;
    std::array<game::BotMovesSystem, 2> m_players;

    int m_side = 0; // that moved last
    /// Of the running game after each turn, seen by the side that moved.
    std::vector<game::Position> m_boards;

    game::BotAIData m_slopes;
    int m_learnedBoards = 0;
    std::int64_t m_finishedGames = 0;
};

} // namespace trainer
