#include "modules/liveops/LiveOpsRun.h"

#include <doctest/doctest.h>

namespace modules::liveops
{

namespace
{

/// The server publishes newer versions of an event's packages, while requests and the disk fail at random,
/// and program or power end at any moment.
class FaultyLiveOps
{
public:
    explicit FaultyLiveOps(std::uint64_t seed) : m_chance(seed)
    {
        BeginAnew();
        m_event = m_run->MakeEvent(86'400);
        BeginAnew();
    }

    /// What isn't the newest in the end, when all was well for two starts.
    std::string Play(int steps)
    {
        for (int step = 0; step < steps; ++step)
        {
            DoSomething();
            m_run->Host.Run(m_chance.Range(0.f, 3.f));
        }
        for (int start = 0; start < 2; ++start)
        {
            BeginAnew();
            m_run->Host.Run(4);
        }
        return FindOutdated();
    }

private:
    using Pack = std::optional<LiveOpsConfigResource> LiveOpsEventConfig::*;
    static constexpr Pack Packs[] = {&LiveOpsEventConfig::banner_pack, &LiveOpsEventConfig::resource_pack,
        &LiveOpsEventConfig::localization, &LiveOpsEventConfig::level_pack};

    /// All is well at first.
    void BeginAnew()
    {
        if (m_run)
        {
            m_run->End();
            m_run->Host.TakeErrors();
        }
        m_run.reset();
        m_files->SetFault({});
        if (m_files->HasStopped() && m_chance.Index(2) == 0)
            m_files->RestartWithoutPower(m_chance);
        else
            m_files->Restart();
        m_run.emplace(m_files);
        m_run->All.LiveOps.SetEvents({m_event});
        if (!m_levels.empty()) m_run->All.LiveOps.SetPackage("map_levels.qpx", m_levels);
        m_run->Begin(0);
    }

    void DoSomething()
    {
        switch (m_chance.Index(8))
        {
        case 0:
        case 1:
            return Renew(Packs[m_chance.Index(std::size(Packs))]);
        case 2:
            return SetNetworkFaults();
        case 3:
            return SetDiskFaults();
        case 4:
            return m_files->StopAfter(int(m_chance.Index(30)));
        case 5:
            return BeginAnew();
        case 6:
            return platform::Application::Current().SetNetwork(m_chance.Index(3) > 0);
        case 7:
            return m_run->Game.BeginSession();
        }
    }

    /// A later version, perhaps under another number.
    void Renew(Pack pack)
    {
        ++m_version;
        m_event.updated_at = std::to_string(m_version);
        (m_event.*pack)->updated_at = fmt::format("{}-01-01T00:00:00Z", 2100 + m_version);
        if (m_chance.Index(3) == 0) (m_event.*pack)->id = 100 + m_version;
        if (pack == &LiveOpsEventConfig::level_pack)
        {
            m_levels = PackLevels(
                {{"LiveOpsSequence", engine::ReadAsset("packages/map_levels/LiveOpsSequence.json")},
                    {"Version", m_event.updated_at}});
            m_run->All.LiveOps.SetPackage("map_levels.qpx", m_levels);
        }
        m_run->All.LiveOps.SetEvents({m_event});
    }

    void SetNetworkFaults()
    {
        m_run->All.Server.SetFaults(
            [seed = m_chance.Next()](const Request& request)
            {
                using Kind = Fault::Kind;
                constexpr Fault Faults[] = {{}, {}, {}, {Kind::Status, 503}, {Kind::Status, 404},
                    {Kind::Delay, 20}, {Kind::Cut}, {Kind::NoHosts}, {Kind::Byte}};
                engine::Random chance(seed + request.TransferNumber);
                chance.Next();
                return Faults[chance.Index(std::size(Faults))];
            });
    }

    void SetDiskFaults()
    {
        m_files->SetFault(
            [oneOf = int(1 + m_chance.Index(4)), count = std::make_shared<std::atomic<int>>(0)](
                auto, const auto&) {
                return ++*count % oneOf == 0 ? std::make_error_code(std::errc::no_space_on_device)
                                             : std::error_code();
            });
    }

    std::string FindOutdated() const
    {
        if (!m_run->IsReady()) return "the event isn't there";
        std::string outdated;
        const LiveOpsPackages& packages = m_run->Controller->Resources.Packages();
        const auto used = m_run->Event().Config().Packages();
        for (const LiveOpsEventConfig::Package& newest : m_event.Packages())
        {
            const std::string name = newest.Id.FileName();
            const bool isUsed = std::ranges::count(used, newest.Id, &LiveOpsEventConfig::Package::Id) > 0;
            if (!isUsed || packages.GetVersion(name) != newest.Version.updated_at)
                outdated += fmt::format("{} {}, ", name, packages.GetVersion(name));
            if (newest.Id.Type != LiveOpsResourceType::LevelsPack || m_levels.empty()) continue;
            platform::Bytes content;
            m_files->Read(packages.GetPath(name), content);
            if (std::string(content.begin(), content.end()) != m_levels) outdated += "others under its name";
        }
        return outdated;
    }

    engine::Random m_chance;
    std::shared_ptr<platform::MemoryFiles> m_files = std::make_shared<platform::MemoryFiles>();
    LiveOpsEventConfig m_event; ///< as the server offers it now
    int m_version = 0;
    std::string m_levels; ///< their package
    std::optional<LiveOpsRun> m_run;
};

} // namespace

TEST_CASE("Live ops: whatever has failed, the newest packages are in use at the second start after it")
{
    constexpr int Seeds = 5; // a change of the module deserves thousands
    for (int seed = 1; seed <= Seeds; ++seed)
    {
        CAPTURE(seed);
        CHECK(FaultyLiveOps(std::uint64_t(seed)).Play(40) == "");
    }
}

} // namespace modules::liveops
