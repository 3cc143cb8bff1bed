#include "modules/liveops/LiveOpsTestGame.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Preferences.h"
#include "platform/WorkQueues.h"
#include "services/BenchProgram.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/WindowsManager.h"

#include <benchmark/benchmark.h>

namespace modules::liveops
{

using namespace services;

namespace
{

/// An event has been played since the last run.
class LiveOpsBench
{
public:
    LiveOpsBench()
    {
        m_windows.Initialize({}, nullptr);
        m_program.All.LiveOps.Tell({"map", "80000"}, m_program.Clock.UtcNow());
        Launch();
        m_program.Frames(100);
    }
    ~LiveOpsBench() { End(); }

    void Launch()
    {
        m_controller.emplace(
            LiveOpsInitializationData{m_game, m_game, m_game, m_game, m_values, m_game, m_windows});
        m_controller->Initialize({});
    }
    void End()
    {
        m_controller.reset();
        platform::WorkQueues::Current().WaitForAll();
    }
    bool IsReadySoon()
    {
        m_program.Frames(100);
        return m_controller->CurrentEvent() && m_controller->CurrentEvent()->CanShowFullUi();
    }

private:
    BenchProgram m_program;
    LiveOpsTestGame m_game;
    persistence::PreferencesDataProvider m_values;
    ui::WindowsManager& m_windows =
        m_program.Host.Scenes().Persistent().AddChild("Windows").Add<ui::WindowsManager>();
    std::optional<LiveOpsController> m_controller;
};

/// What live ops take of a launch, in the frame in which they are made.
void LaunchWithALiveOpsEvent(benchmark::State& state)
{
    LiveOpsBench bench;
    for (auto _ : state)
    {
        state.PauseTiming();
        if (!bench.IsReadySoon()) state.SkipWithError("The event is missing"); // its pictures are unpacked
        bench.End();
        state.ResumeTiming();
        bench.Launch();
    }
}
BENCHMARK(LaunchWithALiveOpsEvent)->Unit(benchmark::kMillisecond)->Iterations(20);

} // namespace

} // namespace modules::liveops
