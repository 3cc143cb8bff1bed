#include "net/ServiceLinks.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Application.h"
#include "platform/Preferences.h"
#include "platform/WorkQueues.h"
#include "platform/phone/ScriptedPhone.h"
#include "services/LiveOpsTestGame.h"
#include "services/Services.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/WindowsManager.h"

#include <benchmark/benchmark.h>

namespace services
{

namespace
{

/// A program that plays an event since its last run, on a disk in its own folder.
class LiveOpsBench
{
public:
    LiveOpsBench()
    {
        m_host.Scenes().SetList({{"Bench", [](engine::Object&) {}}});
        m_host.Scenes().Load(0);
        platform::Application::Current().SetDataFolder(m_folder);
        platform::JavaBridge::Connect(
            std::make_unique<platform::ScriptedPhone>(platform::ScriptedPhone::Settings()));
        net::ServiceLinks::SetAddress(m_services.Server.Url());
        m_windows = &m_host.Scenes().Persistent().AddChild("Windows").Add<ui::WindowsManager>();
        m_windows->Initialize({}, nullptr);
        m_services.LiveOps.Tell({"map", "80000"}, m_clock.UtcNow());
        Launch();
        RunUntilReady();
    }
    ~LiveOpsBench()
    {
        End();
        std::filesystem::remove_all(m_folder);
    }

    void Launch()
    {
        m_controller.emplace(
            LiveOpsInitializationData{m_game, m_game, m_game, m_game, m_values, m_game, *m_windows});
        m_controller->Initialize({});
    }
    void End()
    {
        m_controller.reset();
        platform::WorkQueues::Current().WaitForAll();
    }
    void RunUntilReady()
    {
        for (int i = 0; i < 200 && !IsReady(); ++i)
        {
            m_host.Outstanding().Settle();
            m_clock.Advance(1.0 / 64);
            m_host.Frame();
        }
    }
    bool IsReady() const
    {
        return m_controller->CurrentEvent() && m_controller->CurrentEvent()->CanShowFullUi();
    }

private:
    std::filesystem::path m_folder =
        std::filesystem::temp_directory_path() / fmt::format("liveops-{}", std::random_device()());
    Services m_services;
    engine::VirtualClock m_clock;
    engine::Host m_host{m_clock};
    LiveOpsTestGame m_game;
    persistence::PreferencesDataProvider m_values;
    ui::WindowsManager* m_windows = nullptr;
    std::optional<LiveOpsController> m_controller;
};

/// What live ops take of a launch, in the frame in which they are made.
void LaunchWithALiveOpsEvent(benchmark::State& state)
{
    LiveOpsBench bench;
    for (auto _ : state)
    {
        state.PauseTiming();
        bench.End();
        state.ResumeTiming();
        bench.Launch();
    }
    bench.RunUntilReady();
    if (!bench.IsReady()) state.SkipWithError("The event is missing");
}
BENCHMARK(LaunchWithALiveOpsEvent)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace services
