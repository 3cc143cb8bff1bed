#include "core/bundles/PackBundle.h"
#include "native_bridge/VellAppController.h"
#include "net/ServiceLinks.h"
#include "platform/Application.h"
#include "platform/WorkQueues.h"
#include "platform/phone/ScriptedPhone.h"
#include "services/EventsTestGame.h"
#include "services/Services.h"

#include <benchmark/benchmark.h>

namespace services
{

namespace
{

/// A program that knows twenty events from last time, with all their packages,
/// on a disk in its own folder.
class EventsBench
{
public:
    EventsBench()
    {
        m_host.Scenes().SetList({{"Bench", [](engine::Object&) {}}});
        m_host.Scenes().Load(0);
        platform::Application::Current().SetDataFolder(m_folder);
        platform::JavaBridge::Connect(
            std::make_unique<platform::ScriptedPhone>(platform::ScriptedPhone::Settings()));
        net::ServiceLinks::SetAddress(m_services.Server.Url());
        const platform::Bytes package = core::PackBundle({{"Content.txt", "Content"}});
        for (std::uint32_t id = 1; id <= 20; ++id)
        {
            m_services.Events.SetPackage(
                EventPackageType::Resources, id, 1, {package.begin(), package.end()});
            m_services.Events.SetEvent(
                {.Meta = {.EventType = TestEventType::TypeId, .EventId = id, .DurationSec = 1'000'000},
                    .Packages = {{.PackageType = EventPackageType::Resources, .PackageId = id}}});
        }
        Launch();
        for (int i = 0; i < 100; ++i)
        {
            m_host.Outstanding().Settle();
            m_clock.Advance(1.0 / 64);
            m_host.Frame();
        }
    }
    ~EventsBench()
    {
        End();
        std::filesystem::remove_all(m_folder);
    }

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
    std::filesystem::path m_folder =
        std::filesystem::temp_directory_path() / fmt::format("events-{}", std::random_device()());
    Services m_services;
    engine::VirtualClock m_clock;
    engine::Host m_host{m_clock};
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

} // namespace services
