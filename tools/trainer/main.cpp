/*
 * Trains three networks and writes them to a folder, with a report of how they fare against the
 * heuristic computer. TrainAll starts the first from random weights and fair dice; the other two
 * go on from copies of it with uneven dice, so it has to be finished before them. Train takes
 * turns between learning and matches, which measure the network but don't teach it. Tables,
 * matches and first weights all get their chance from the one seed.
 */
#include "tools/WriteFile.h"
#include "tools/trainer/Match.h"
#include "tools/trainer/Training.h"

namespace trainer
{

namespace
{

using game::BotAIData;

// With lambda falling, targets lean on how games ended at first, and later more on the network's
// own answers.
constexpr Course PlainCourse{
    .Steps = 66000, .FirstRate = 0.01f, .LastRate = 0.0001f, .FirstLambda = 0.85f, .LastLambda = 0.5f};
/// Goes on from the plain network.
constexpr Course UnevenCourse{
    .Steps = 13500, .FirstRate = 0.003f, .LastRate = 0.0001f, .FirstLambda = 0.7f, .LastLambda = 0.5f};

constexpr int MatchGames = 20000;

/// Prints the report and collects it for its file.
class Report
{
public:
    template <class... Values>
    void Add(fmt::format_string<Values...> line, Values&&... values)
    {
        const std::string text = fmt::format(line, std::forward<Values>(values)...) + '\n';
        fmt::print("{}", text);
        // Training takes long, so each row should be seen at once, even through a pipe.
        std::fflush(stdout);
        m_text += text;
    }
    const std::string& Text() const { return m_text; }

private:
    std::string m_text;
};

// The weights must differ: hidden units that start out equal would get equal slopes and stay equal
// for good.
void FillEvenly(BotAIData& network, std::uint64_t seed)
{
    constexpr float Spread = 0.1f;
    engine::Random random(seed);
    for (float& weight : network.Weights())
        weight = random.Range(-Spread, Spread);
}

void Train(BotAIData& network, const Course& course, std::uint64_t seed, Report& report)
{
    constexpr int Parts = 6;
    report.Add("\n| games of self-play | seconds | won | points a game |\n|---|---|---|---|");
    Training training(network, course, seed);
    double seconds = 0;
    for (int part = 0; part < Parts; ++part)
    {
        const auto start = std::chrono::steady_clock::now();
        // Steps should be a multiple of Parts, or the division drops the last ones and the rate
        // never gets to its end. 66000 makes 11000 a part, 13500 makes 2250.
        training.Run(course.Steps / Parts);
        seconds += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        // Outside the measured time. The seed is the same for each row, so the rows differ by the
        // network and not by the luck of other dice. What was the better side's advantage in
        // training is the network's disadvantage here.
        const MatchResult result = PlayHeuristic(&network, course.Advantage, MatchGames, seed);
        report.Add("| {} | {:.0f} | {:.1f} % | {:+.3f} |", training.FinishedGames(), seconds,
            100 * result.Won, result.Points);
    }
}

// The plain floats as they lie in memory, with no header: whoever reads them needs the same layout
// of BotAIData and the same byte order.
void Write(const std::filesystem::path& path, const BotAIData& network)
{
    const auto bytes = std::as_bytes(network.Weights());
    tools::WriteFile(path, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

void TrainAll(const std::filesystem::path& folder, std::uint64_t seed)
{
    std::filesystem::create_directories(folder);
    Report report;
    report.Add("# The networks of the computer opponent\n\n"
               "Made by `build/bin/trainer assets/networks {}`. Each row is a match of {} games against the "
               "heuristic "
               "computer, which opens every second one.",
        seed, MatchGames);

    report.Add("\n## plain: fair dice");
    auto plain = std::make_unique<BotAIData>();
    FillEvenly(*plain, seed);
    Train(*plain, PlainCourse, seed, report);
    Write(folder / "plain", *plain);

    for (const int advantage : {8, 16})
    {
        report.Add(
            "\n## smart_dice_{}: the computer's sets of dice are worse by {} pips\n", advantage, advantage);
        // Both matches use one seed, which gives the two computers the same start for their dice.
        const MatchResult heuristic = PlayHeuristic(nullptr, advantage, MatchGames, seed);
        const MatchResult fair = PlayHeuristic(plain.get(), advantage, MatchGames, seed);
        report.Add("With these dice the heuristic computer wins {:.1f} % and the plain network {:.1f} %.",
            100 * heuristic.Won, 100 * fair.Won);

        // A copy, as the next advantage has to start from the same plain network.
        auto network = std::make_unique<BotAIData>(*plain);
        // With fair dice both sides use the input Side, so the other one has learned nothing yet.
        // Copying the weights lets the side with better dice begin with what the plain network
        // knows instead of random numbers.
        network->Hidden0Weight[game::BoardInputs::SideWithBetterDice] =
            network->Hidden0Weight[game::BoardInputs::Side];
        Course course = UnevenCourse;
        course.Advantage = advantage;
        Train(*network, course, seed, report);
        Write(folder / fmt::format("smart_dice_{}", advantage), *network);
    }
    // Written last, so a run that breaks off leaves the networks finished so far but no new
    // report.
    tools::WriteFile(folder / "report.md", report.Text());
}

} // namespace

} // namespace trainer

int main(int count, char** arguments)
{
    if (count < 2 || count > 3)
    {
        fmt::print(stderr,
            "trainer FOLDER [SEED]: trains the computer's networks on all cores and writes them there\n");
        return 2;
    }
    try
    {
        // Without a seed it is 1, so plain runs repeat each other. Text that isn't a number makes
        // stoull throw, which ends below with 1.
        trainer::TrainAll(arguments[1], count == 3 ? std::stoull(arguments[2]) : 1);
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
