#include "core/bundles/PackBundle.h"
#include "modules/events_core/EventsTestGame.h"
#include "native_bridge/VellAppController.h"
#include "platform/WorkQueues.h"
#include "services/BenchProgram.h"

#include <benchmark/benchmark.h>

namespace modules::events_core
{

using namespace services;

namespace
{

/// A program that knows twenty events from last time, with all their packages.
class EventsBench
{
public:
    EventsBench()
    {
        const platform::Bytes package = core::PackBundle({{"Content.txt", "Content"}});
        for (std::uint32_t id = 1; id <= 20; ++id)
        {
            EventsService& events = m_program.All.Events;
            events.SetPackage(EventPackageType::Resources, id, 1, {package.begin(), package.end()});
            events.SetEvent(
                {.Meta = {.EventType = TestEventType::TypeId, .EventId = id, .DurationSec = 1'000'000},
                    .Packages = {{.PackageType = EventPackageType::Resources, .PackageId = id}}});
        }
        Launch();
        m_program.Frames(100);
    }
    ~EventsBench() { End(); }

    void Launch()
    {
        m_network.emplace(m_app, m_config);
        m_type.emplace();
        m_controller.emplace(m_game.Managers(*m_type, m_config, *m_network));
        m_controller->Initialize();
    }
    void End()
    {
        m_controller.reset();
        m_type.reset();
        m_network.reset();
        platform::WorkQueues::Current().WaitForAll();
    }
    bool KnowsAll() { return m_type->Open(1) && m_type->Open(20); }

private:
    BenchProgram m_program;
    native_bridge::TestConfig m_config;
    native_bridge::VellAppController m_app;
    EventsTestGame m_game;
    std::optional<net::VNetwork> m_network;
    std::optional<TestEventType> m_type;
    std::optional<EventsController> m_controller;
};

/// What the events core takes of a launch.
void LaunchWithTwentyEvents(benchmark::State& state)
{
    EventsBench bench;
    for (auto _ : state)
    {
        state.PauseTiming();
        bench.End();
        state.ResumeTiming();
        bench.Launch();
    }
    if (!bench.KnowsAll()) state.SkipWithError("Events are missing");
}
BENCHMARK(LaunchWithTwentyEvents)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace modules::events_core
