#include "core/RoutineRunner.h"
#include "core/bundles/PackBundle.h"
#include "net/kavs/KavsRun.h"
#include "net/requests/HttpRequestProvider.h"
#include "net/trvs/TRVSContentProvider.h"

namespace services
{

namespace
{

/// Everything that asks for something, while all that can go wrong does.
class ChaosRun : public net::KavsRun
{
public:
    explicit ChaosRun(std::uint64_t seed) : m_chance(seed)
    {
        All.Server.SetFaults(
            [seed](const Request& request) { return FaultOf(seed, request.TransferNumber); });
        for (int i = 0; i < ResourceCount; ++i)
            ChangeResource(i);
    }

    void Play(int seconds)
    {
        for (int i = 0; i < seconds * 2; ++i)
        {
            DoSomething();
            Host.Run(m_chance.Range(0.f, 1.f));
        }
        // Now all is well, and the last tries succeed.
        All.Server.SetFaults([](const Request&) { return Fault(); });
        platform::Application::Current().SetNetwork(true);
        Host.Run(1000);
        Host.TakeErrors();
    }

    /// How often each id that was asked for has been answered.
    const std::map<std::string, int>& Endings() const { return m_endings; }
    /// What happened, without what is another in each run.
    std::vector<std::string> TakeEvents()
    {
        std::vector<std::string> events = std::exchange(Notes, {});
        for (std::string text : Host.TakeTexts())
        {
            for (std::size_t at; (at = text.find(All.Server.Url())) != text.npos;)
                text.erase(at, All.Server.Url().size());
            events.push_back(std::move(text));
        }
        return events;
    }
    bool WasEver(const std::string& content) const { return m_versions.contains(content); }

    static constexpr int ResourceCount = 12;
    static std::string Id(int i) { return fmt::format("folder{}/resource{}", i % 3, i); }

    net::TRVSContentProvider Bundles{Network, persistence::FileDataType::OpsContent, "chaos"};

private:
    static Fault FaultOf(std::uint64_t seed, std::uint64_t transferNumber)
    {
        using Kind = Fault::Kind;
        engine::Random chance(seed * 1'000'003 + transferNumber);
        const Fault faults[] = {{}, {}, {}, {Kind::Status, 503}, {Kind::Status, 404}, {Kind::Delay, 0.3},
            {Kind::Delay, 20}, {Kind::Cut}, {Kind::NoHosts}, {Kind::Byte}};
        return faults[chance.Index(std::size(faults))];
    }

    void DoSomething()
    {
        const int i = int(m_chance.Index(ResourceCount));
        switch (m_chance.Index(9))
        {
        case 0:
        case 1:
            return AskForBytes({Id(i), Id(int(m_chance.Index(ResourceCount)))});
        case 2:
            return AskForPath(Id(i));
        case 3:
            return AskForBundle(Id(i));
        case 4:
            return AskForPage(Id(i));
        case 5:
            return AskAtOnce(Id(i));
        case 6:
            Provider->InvalidateResource(Id(i));
            return Bundles.InvalidateContent(Id(i));
        case 7:
            return ChangeResource(i);
        case 8:
            return platform::Application::Current().SetNetwork(m_chance.Index(4) > 0);
        }
    }

    /// Counts the answer that the returned callback gets.
    std::function<void()> Expect(std::string_view what, const std::string& id)
    {
        const std::string name = fmt::format("{} {} {}", ++m_lastNumber, what, id);
        m_endings[name] = 0;
        return [this, name]
        {
            ++m_endings[name];
            Note(name);
        };
    }

    void AskForBytes(std::vector<std::string> ids)
    {
        const auto answered = std::make_shared<std::map<std::string, std::function<void()>>>();
        for (const std::string& id : ids)
            if (!answered->contains(id)) (*answered)[id] = Expect("bytes", id);
        const auto delivered = std::make_shared<std::set<std::string>>();
        Provider->GetResourcesAsBytesArrays(
            ids,
            [answered, delivered](const net::ResourceBytes& resources)
            {
                for (const auto& [id, content] : resources)
                    if (delivered->insert(id).second) answered->at(id)();
            },
            [answered](const std::vector<std::string>& failed)
            {
                for (const std::string& id : failed)
                    answered->at(id)();
            });
    }
    void AskForPath(const std::string& id)
    {
        const auto answered = Expect("path", id);
        Provider->GetResourcePathAsync(
            id, [answered](const std::string&) { answered(); }, answered);
    }
    void AskForBundle(const std::string& id)
    {
        const auto answered = Expect("bundle", id);
        Bundles.RequestContent(id, {.OnSuccess = [answered](const auto&) { answered(); },
                                       .OnFailed = answered,
                                       .CdnCollection = {Host1(), Host2()},
                                       .TimeOutSeconds = 5,
                                       .CacheAvailable = m_chance.Index(3) > 0,
                                       .RetryDelays = {1, 3}});
    }
    void AskForPage(const std::string& id)
    {
        const auto answered = Expect("page", id);
        Network.Get({.Url = Host1() + id,
            .Priority = int(m_chance.Index(3)),
            .TimeOutSeconds = 5,
            .OnSuccess = [answered](const auto&) { answered(); },
            .OnFailed = [answered](const auto&) { answered(); },
            .RetryDelays = {1, 3}});
    }
    void AskAtOnce(const std::string& id)
    {
        const auto answered = Expect("at once", id);
        m_requests.Get(Host2() + id, 5, [answered](const auto&) { answered(); });
    }

    void ChangeResource(int i)
    {
        const auto bytes =
            core::PackBundle({{"Title.txt", std::string(2000, char('a' + m_versions.size() % 26))},
                {"Version.txt", std::to_string(m_versions.size())}});
        const std::string content(bytes.begin(), bytes.end());
        m_versions.insert(content);
        Host.Running.Outstanding().Settle(); // what is under way gets the old one
        All.Kavs.SetResource(Id(i), content);
    }

    std::string Host1() const { return All.Server.Url() + "/kavs/first/"; }
    std::string Host2() const { return All.Server.Url() + "/kavs/second/"; }

    engine::Random m_chance;
    net::HttpRequestProvider m_requests{core::RoutineRunner::Instance()};
    std::set<std::string> m_versions;
    std::map<std::string, int> m_endings;
    int m_lastNumber = 0;
};

} // namespace

TEST_CASE("Chaos: whatever goes wrong, each request ends once and each file is whole")
{
    std::vector<std::string> firstEvents;
    for (const std::uint64_t seed : {1, 1, 2, 3})
    {
        CAPTURE(seed);
        ChaosRun run(seed);
        run.Play(200);
        CHECK(run.Endings().size() > 200);
        for (const auto& [name, count] : run.Endings())
        {
            CAPTURE(name);
            CHECK(count == 1);
        }

        const auto checkFolder = [&](const std::string& folder)
        {
            for (const std::string& name : run.Files->List(folder))
            {
                CAPTURE(name);
                CHECK_FALSE(name.ends_with(platform::EndingBeside));
                platform::Bytes content;
                CHECK_FALSE(run.Files->Read(folder + "/" + name, content));
                if (name.starts_with("resource") && !name.ends_with(".rsm"))
                    CHECK(run.WasEver({content.begin(), content.end()}));
            }
        };
        for (const int i : {0, 1, 2})
        {
            checkFolder(fmt::format("/data/files/kavs_cache/folder{}", i));
            checkFolder(fmt::format("/data/VellmontData/resources/ops/com.vellmont.trvs/chaos/folder{}", i));
        }

        if (seed != 1) continue;
        const auto events = run.TakeEvents();
        if (!firstEvents.empty()) CHECK(events == firstEvents);
        firstEvents = events;
    }
}

} // namespace services
