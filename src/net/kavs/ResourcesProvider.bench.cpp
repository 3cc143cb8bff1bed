#include "net/kavs/ResourcesProvider.h"
#include "engine/Host.h"
#include "native_bridge/TestConfig.h"
#include "native_bridge/VellAppController.h"
#include "platform/Application.h"
#include "platform/phone/ScriptedPhone.h"
#include "services/Services.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <ctime>

namespace net
{

using namespace services;

namespace
{

/// A program that gets remote resources, on a disk in its own folder.
class ResourcesBench
{
public:
    static constexpr std::size_t ResourceCount = 100;

    ResourcesBench()
    {
        m_host.Scenes().SetList({{"Bench", [](engine::Object&) {}}});
        m_host.Scenes().Load(0);
        m_host.Frame();
        platform::Application::Current().SetDataFolder(m_folder);
        platform::JavaBridge::Connect(
            std::make_unique<platform::ScriptedPhone>(platform::ScriptedPhone::Settings()));
        m_network.emplace(m_app, m_config);
        m_provider.emplace(m_config, net::KAVSServerLink{.Link = m_services.Server.Url() + "/kavs/api/v2/"},
            std::make_unique<net::DefaultRequestsHeadersProvider>(m_app, nullptr), *m_network);
        for (std::size_t i = 0; i < ResourceCount; ++i)
        {
            m_requests[i % m_requests.size()].push_back(fmt::format("resource{}", i));
            m_services.Kavs.SetResource(fmt::format("resource{}", i), std::string(2000, char(i)));
        }
        Frames(3);
    }
    ~ResourcesBench() { std::filesystem::remove_all(m_folder); }

    void Fetch()
    {
        std::set<std::string> arrived;
        const auto take = [&](const net::ResourceBytes& resources)
        {
            for (const auto& [id, content] : resources)
                arrived.insert(id);
        };
        Work(
            [&]
            {
                for (const auto& ids : m_requests)
                    m_provider->GetResourcesAsBytesArrays(ids, take, [](const auto&) {});
            });
        while (arrived.size() < ResourceCount)
            Frames(1);
    }
    void Forget()
    {
        for (const auto& ids : m_requests)
            for (const std::string& id : ids)
                m_provider->InvalidateResource(id);
        Frames(20);
    }

    double MainSeconds = 0;

private:
    /// Counts the processor time of this thread, which doesn't run while it waits for others.
    template <class Call>
    void Work(Call call)
    {
        const auto now = []
        {
            timespec time;
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
        };
        const double start = now();
        call();
        MainSeconds += now() - start;
    }
    void Frames(int count)
    {
        for (; count > 0; --count)
        {
            m_host.Outstanding().Settle();
            m_clock.Advance(1.0 / 64);
            Work([&] { m_host.Frame(); });
        }
    }

    std::filesystem::path m_folder =
        std::filesystem::temp_directory_path() / fmt::format("resources-{}", std::random_device()());
    Services m_services;
    engine::VirtualClock m_clock;
    std::array<std::vector<std::string>, 4> m_requests;
    engine::Host m_host{m_clock};
    native_bridge::TestConfig m_config;
    native_bridge::VellAppController m_app;
    std::optional<net::VNetwork> m_network;
    std::optional<net::ResourcesProvider> m_provider;
};

/// A hundred small resources in four requests; "main" are the seconds of the main thread.
void FetchResources(benchmark::State& state)
{
    ResourcesBench bench;
    double mainSeconds = 0;
    for (auto _ : state)
    {
        bench.MainSeconds = 0;
        bench.Fetch();
        mainSeconds += bench.MainSeconds;
        state.PauseTiming();
        bench.Forget();
        state.ResumeTiming();
    }
    state.counters["main"] = benchmark::Counter(mainSeconds, benchmark::Counter::kAvgIterations);
}
BENCHMARK(FetchResources)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace

} // namespace net
