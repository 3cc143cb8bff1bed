/*
 * Trains one network in numbered parts that threads take from a shared counter. A step has 64 of
 * them: 32 let a table play, then 32 each change a slice of the weights. The tables read the very
 * weights that the slices change, so no part may start before the round ahead of it is finished.
 * m_step carries the numbers, and with them the rate and lambda, from one Run to the next.
 */
#include "tools/trainer/Training.h"

namespace trainer
{

namespace
{

constexpr int TablesCount = 32;
constexpr int TurnsInStep = 48;

} // namespace

Training::Training(game::BotAIData& network, const Course& course, std::uint64_t seed)
    : m_network(network), m_course(course), m_means(network.Weights().size()),
      m_squares(network.Weights().size())
{
    engine::Random seeds(seed);
    // Seeds are drawn in a fixed order, one for each table, whichever thread plays it later.
    for (int i = 0; i < TablesCount; ++i)
        m_tables.push_back(std::make_unique<Table>(network, course.Advantage, seeds.Next()));
}

/// A step is two rounds of parts, one for each table: all play, then each changes a share of the weights.
/// Whoever is free takes the next part, so a core that is busy with something else holds up little.
void Training::Run(int steps)
{
    constexpr int Parts = TablesCount;
    const std::size_t weights = m_network.Weights().size();
    const int firstPart = m_step * 2 * Parts, end = firstPart + steps * 2 * Parts;
    std::atomic<int> next = firstPart, finished = firstPart;
    const auto work = [&]
    {
        for (int part = next; part < end; part = next)
        {
            // Part 70 belongs to the round from 64 and waits until 64 parts are finished. It is
            // then step 1, table 6.
            const int soFar = finished, roundStart = part / Parts * Parts;
            // If the count has moved on since it was read, wait returns at once and the loop looks
            // again. Waiters need a full round, so a notice at each multiple of Parts is enough.
            if (soFar < roundStart)
                finished.wait(soFar);
            else if (next.compare_exchange_weak(part, part + 1))
            {
                const int step = part / (2 * Parts), index = part % Parts;
                if (part / Parts % 2 == 0)
                    m_tables[index]->Play(TurnsInStep, Lambda(step));
                else
                    ChangeWeights(step, index * weights / Parts, (index + 1) * weights / Parts);
                if (++finished % Parts == 0) finished.notify_all();
            }
        }
    };
    {
        std::vector<std::jthread> threads;
        for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i)
            threads.emplace_back(work);
    }
    m_step += steps;
}

float Training::Lambda(int step) const
{
    return std::lerp(m_course.FirstLambda, m_course.LastLambda, float(step) / float(m_course.Steps));
}

/// One step of Adam for some of the weights.
void Training::ChangeWeights(int step, std::size_t from, std::size_t to)
{
    constexpr float MeansFade = 0.9f, SquaresFade = 0.999f;
    // Falls by an equal factor each step: from 0.01 to 0.0001, it is 0.001 halfway.
    const float rate = m_course.FirstRate *
                       std::pow(m_course.LastRate / m_course.FirstRate, float(step) / float(m_course.Steps));
    // The means start at 0 and are too small at first. At step 0 a mean is 0.1 of the slope, and
    // dividing by a share of 0.1 restores it.
    const float meansShare = 1 - std::pow(MeansFade, float(step + 1));
    const float squaresShare = 1 - std::pow(SquaresFade, float(step + 1));

    int boards = 0;
    std::vector<float> slopes(to - from);
    for (const auto& table : m_tables)
    {
        boards += table->LearnedBoards();
        const float* tableSlopes = &table->Slopes().Weights()[from];
        for (std::size_t i = 0; i < slopes.size(); ++i)
            slopes[i] += tableSlopes[i];
    }
    // No game ended at any table, so there is nothing to average. Every slice sees the same count,
    // so all of them skip the step.
    if (boards == 0) return;

    float *weights = &m_network.Weights()[from], *means = &m_means[from], *squares = &m_squares[from];
    for (std::size_t i = 0; i < slopes.size(); ++i)
    {
        const float slope = slopes[i] / float(boards);
        means[i] = MeansFade * means[i] + (1 - MeansFade) * slope;
        squares[i] = SquaresFade * squares[i] + (1 - SquaresFade) * slope * slope;
        // The tiny addend keeps a weight that never had a slope from dividing 0 by 0.
        weights[i] -= rate * (means[i] / meansShare) / (std::sqrt(squares[i] / squaresShare) + 1e-8f);
    }
}

std::int64_t Training::FinishedGames() const
{
    std::int64_t games = 0;
    for (const auto& table : m_tables)
        games += table->FinishedGames();
    return games;
}

} // namespace trainer
