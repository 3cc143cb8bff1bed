#pragma once

#include "tools/trainer/Table.h"

namespace trainer
{

/// A way to learn. Rates fall by the same factor with every step, lambda falls evenly.
struct Course
{
    int Steps = 0;
    float FirstRate = 0, LastRate = 0;
    float FirstLambda = 0, LastLambda = 0;
    int Advantage = 0; // of one side's dice, in pips a set
};

/// Improves a network in many small steps: a few turns at every table, then one change of all weights.
class Training
{
public:
    Training(game::BotAIData& network, const Course& course, std::uint64_t seed);

    /// Takes the next steps, on all cores. Their number doesn't change what is learned.
    void Run(int steps);

    std::int64_t FinishedGames() const;

private:
    float Lambda(int step) const;
    void ChangeWeights(int step, std::size_t from, std::size_t to);

    game::BotAIData& m_network;
    Course m_course;
    std::vector<std::unique_ptr<Table>> m_tables;
    std::vector<float> m_means, m_squares; // of the slopes, for each weight, fading
    int m_step = 0;
};

} // namespace trainer
