#include "engine/DeviceKind.h"
#include "engine/audio/AudioOutput.h"
#include "engine/canvas/FadingPainter.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteLibrary.h"
#include "run/TapPlayer.h"
#include "services/Services.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <ctime>
#include <fstream>
#include <malloc.h>
#include <thread>
#include <unistd.h>

namespace run
{

namespace
{

/// Mesa draws on the thread that asks: its time is what one core needs.
[[maybe_unused]] const int DrawsOnOneCore = setenv("LP_NUM_THREADS", "0", 0);

/// A game on a device's whole screen, painted as in a window.
class DrawnGame : public HeadlessGame
{
public:
    explicit DrawnGame(const shell::Options& options) : HeadlessGame(options)
    {
        Running().State<engine::SpriteLibrary>().LoadAhead(engine::KindOf(options.Device));
        Running().State<engine::AudioOutput>(); // which a window opens before the game begins
    }

    void RunFrames(double seconds)
    {
        for (int frame = 0; frame < int(seconds * 64); ++frame)
        {
            Run(1.0 / 64);
            if (Running().TakePictureChanged()) m_painter.Paint(m_renderer);
            glFinish(); // or the driver would keep all that it hasn't drawn yet
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // for pictures that are being loaded
        }
    }
    /// All but the device's work. False while a window would still show the last picture.
    bool RunUnseenFrame()
    {
        Run(1.0 / 64);
        const bool isThere = !Running().TakePictureChanged() || m_looker.Look(m_renderer);
        if (!isThere) Running().MarkPictureChanged();
        return isThere;
    }
    /// Seconds from lifting the finger until what it opens can be drawn.
    double TapUntilSeen(std::string_view name)
    {
        Tap(name);
        while (!RunUnseenFrame())
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return Seconds(CLOCK_MONOTONIC) - m_liftedAt;
    }
    /// The processor's time for what has changed, or for the whole picture.
    double Draw(bool isWhole)
    {
        if (isWhole) m_renderer.ForgetLast();
        const double begin = Seconds(CLOCK_THREAD_CPUTIME_ID);
        m_painter.Paint(m_renderer);
        glFinish();
        return Seconds(CLOCK_THREAD_CPUTIME_ID) - begin;
    }

    static double Seconds(clockid_t clock)
    {
        timespec now{};
        clock_gettime(clock, &now);
        return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
    }

protected:
    /// Nobody taps quicker.
    void LiftFinger(engine::Vector2 pixels) override
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(80));
        m_liftedAt = Seconds(CLOCK_MONOTONIC);
        HeadlessGame::LiftFinger(pixels);
    }

private:
    double m_liftedAt = 0;
    engine::Window m_window{"Benchmark", {8, 8}, engine::Window::Visibility::Never};
    engine::Renderer m_renderer{m_window, {8, 8}};
    engine::FadingPainter m_painter{Running()};
    engine::ScreenPainter m_looker{Running()};
};

double Share(std::vector<double>& values, double share)
{
    std::ranges::sort(values);
    return values[std::size_t(double(values.size() - 1) * share)] * 1000;
}

void DrawnFramesOfAMatch(benchmark::State& state)
{
    DrawnGame game({.SkipsLessons = true, .Scene = "Menu"});
    game.RunFrames(2);
    game.Tap("NewGameButton");
    game.RunFrames(1);
    game.Tap("NewGameButton");
    game.RunFrames(2);
    TapPlayer player(game);
    std::vector<double> drawn;
    int frame = 0;
    for (auto _ : state)
    {
        if (frame++ % 8 == 0) player.Step();
        game.Run(1.0 / 64);
        if (!game.Running().TakePictureChanged())
        {
            state.SetIterationTime(0);
            continue;
        }
        drawn.push_back(game.Draw(false));
        state.SetIterationTime(drawn.back());
    }
    state.counters["median (ms)"] = Share(drawn, 0.5);
    state.counters["99 of 100 under (ms)"] = Share(drawn, 0.99);
}
BENCHMARK(DrawnFramesOfAMatch)->UseManualTime()->Iterations(3'000)->Unit(benchmark::kMillisecond);

void WholeRedraw(benchmark::State& state, std::initializer_list<std::string_view> taps)
{
    DrawnGame game({.SkipsLessons = true, .Scene = "Menu"});
    game.RunFrames(2);
    for (const std::string_view name : taps)
    {
        game.Tap(name);
        game.RunFrames(3);
    }
    for (auto _ : state)
        state.SetIterationTime(game.Draw(true));
}
BENCHMARK_CAPTURE(WholeRedraw, menu, {})->UseManualTime()->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(WholeRedraw, table, {"NewGameButton", "NewGameButton"})
    ->UseManualTime()
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(WholeRedraw, settings, {"SettingsButton"})
    ->UseManualTime()
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(WholeRedraw, calendars_tutorial, {"DailyChallengeTab"})
    ->UseManualTime()
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);

/// What the program holds in its menu, without code, what a window and its driver take by themselves, and the
/// services' stand-in. Only right when it runs alone.
void MemoryInTheMenu(benchmark::State& state, const engine::Device& device)
{
    const auto megabytes = []
    {
        malloc_trim(0); // what earlier benchmarks left
        long all = 0, resident = 0, files = 0;
        std::ifstream("/proc/self/statm") >> all >> resident >> files;
        return double(resident - files) * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
    };
    for (auto _ : state)
    {
        engine::Window window("Benchmark", {8, 8}, engine::Window::Visibility::Never);
        engine::Renderer renderer(window, device.Size);
        renderer.Clear({});
        renderer.Read();
        services::Services services;
        const double others = megabytes();
        DrawnGame game(
            {.Device = device, .SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"});
        game.RunFrames(5);
        state.counters["MB"] = megabytes() - others;

        for (const char* name : {"PlayButton", "NextButton", "NextButton", "NextButton", "BackButton"})
        {
            game.Tap(name);
            game.RunFrames(2);
        }
        for (int picture = 0; picture < 60; ++picture)
            game.Draw(true); // the driver frees a texture some pictures later
        state.counters["MB after a visit to the live event"] = megabytes() - others;
    }
}
BENCHMARK_CAPTURE(MemoryInTheMenu, phone, engine::Device::Phone())->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(MemoryInTheMenu, tablet, engine::Device::Tablet())->Iterations(1)->Unit(benchmark::kSecond);

struct WayIn
{
    std::vector<std::string> LiveOps{"none"};
    /// A module that would stand in the way.
    std::string SwitchedOff = "events_preparation_enabled";
    std::vector<std::string_view> Taps;
};

/// The main thread's time from one frame's begin to the next, without the graphics device's work, and the
/// longest wait for what a tap opens. Each is a player's first visit.
void LongestFrameOnTheWayInto(benchmark::State& state, const WayIn& way)
{
    for (auto _ : state)
    {
        services::Services services;
        services.LiveOps.Tell(way.LiveOps, engine::VirtualClock::DefaultStart);
        DrawnGame game({.SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"});
        game.SetConfig(way.SwitchedOff, "0");
        game.RunFrames(6);

        std::vector<double> frames;
        double begin = DrawnGame::Seconds(CLOCK_THREAD_CPUTIME_ID);
        const auto frameBegan = game.Running().StageReached.Subscribe(
            [&](engine::Host::Stage stage)
            {
                if (stage != engine::Host::Stage::Messages) return;
                const double now = DrawnGame::Seconds(CLOCK_THREAD_CPUTIME_ID);
                frames.push_back(now - std::exchange(begin, now));
            });
        double longestWait = 0;
        for (const std::string_view name : way.Taps)
        {
            longestWait = std::max(longestWait, game.TapUntilSeen(name));
            for (int frame = 0; frame < 2 * 64; ++frame)
                game.RunUnseenFrame();
        }
        state.counters["longest (ms)"] = Share(frames, 1);
        state.counters["from tap to picture (ms)"] = longestWait * 1000;
    }
}
BENCHMARK_CAPTURE(LongestFrameOnTheWayInto, holiday,
    {.SwitchedOff = "tournaments_enabled",
        .Taps = {"HolidayBanner", "NextButton", "NextButton", "NextButton"}})
    ->Iterations(1);
BENCHMARK_CAPTURE(LongestFrameOnTheWayInto, map,
    {.LiveOps = {"map", "80000"}, .Taps = {"PlayButton", "NextButton", "NextButton", "NextButton"}})
    ->Iterations(1);
BENCHMARK_CAPTURE(LongestFrameOnTheWayInto, postcards,
    {.LiveOps = {"postcards", "200000"}, .Taps = {"PlayButton", "NextButton", "NextButton", "NextButton"}})
    ->Iterations(1);
BENCHMARK_CAPTURE(LongestFrameOnTheWayInto, calendar,
    {.Taps = {"DailyChallengeTab", "NextButton", "NextButton", "NextButton"}})
    ->Iterations(1);
BENCHMARK_CAPTURE(
    LongestFrameOnTheWayInto, tournament, {.Taps = {"ButtonPlate", "NextButton", "NextButton", "NextButton"}})
    ->Iterations(1);
BENCHMARK_CAPTURE(LongestFrameOnTheWayInto, awards, {.Taps = {"AwardsButton"}})->Iterations(1);

} // namespace

} // namespace run
