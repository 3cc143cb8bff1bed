#include "modules/holidays/HolidayRun.h"

namespace modules::holidays
{

namespace
{

using Type = EventPackageType;
using services::Fault, services::Request;

/// A picture whose only decoration is called after its number: levels of another number don't fit it.
std::string PackPicture(std::size_t number)
{
    const std::string whole = engine::ReadAsset("packages/kite_day_resources.bundle");
    const auto content =
        core::BundleContent::Read({reinterpret_cast<const std::uint8_t*>(whole.data()), whole.size()});
    std::map<std::string, std::string> files{{"Gift.ogg", "sound"}};
    for (const auto& [name, text] : content.Texts)
        files[name + ".json"] = text;
    for (const auto& [name, picture] : content.Pictures)
        files[name + ".png"] = "picture";
    std::string& data = files[std::string(Constants::DataName) + ".json"];
    for (std::size_t at; (at = data.find("\"kite_sun\", \"Sprite\"")) != data.npos;)
        data.replace(at, 10, fmt::format("\"item_{}\"", number));
    const platform::Bytes bundle = core::PackBundle(files);
    return {bundle.begin(), bundle.end()};
}

/// The services change a holiday at random while a player plays it.
class HolidayChangesRun : HolidayRun
{
public:
    explicit HolidayChangesRun(std::uint64_t seed)
        : HolidayRun(engine::VirtualClock::DefaultStart, 100), m_chance(seed), m_whole(Entry)
    {
        Begin();
    }

    /// What went wrong.
    std::string Play(int steps)
    {
        const int firstVisit = int(m_chance.Index(std::size_t(steps / 2)));
        for (int step = 0; step < steps && m_fault.empty(); ++step)
        {
            m_chance.Index(2) == 0 ? ChangeService() : DoSomething(step >= firstVisit);
            Host.Run(m_chance.Range(0.1f, 3.f));
            CheckProgress();
        }
        // In the end all is there, and fits.
        All.Server.SetFaults([](const Request&) { return Fault(); });
        platform::Application::Current().SetNetwork(true);
        Entry = m_whole;
        PublishPicture(0);
        PublishLevels(0);
        All.Events.SetEvent(Entry);
        for (int start = 0; start < 2; ++start)
            BeginAndLoad();
        for (int visit = 0; visit < 10 && m_fault.empty(); ++visit)
            Visit(true);
        if (m_fault.empty() && Progress() != "won") m_fault = "it can't be won: " + Progress();
        if (m_fault.empty() && Game.Claimed.size() != 1)
            m_fault = fmt::format("there are {} medals", Game.Claimed.size());
        Host.TakeErrors();
        return m_fault;
    }

private:
    void PublishPicture(std::size_t number)
    {
        static const std::array Pictures{PackPicture(0), PackPicture(1), PackPicture(2)};
        SetPackage(Type::Resources, Pictures[number]);
    }
    void PublishLevels(std::size_t number)
    {
        EventBalance balance{.FinishEventMode = FinishEventMode::ByTime};
        SegmentBalance& segment = balance.SegmentsBalance.emplace_back();
        const std::size_t first = m_chance.Index(3);
        for (std::size_t i = 0; i <= 2 + m_chance.Index(4); ++i)
            segment.Balance.push_back({.LevelId = std::to_string(first + i)});
        segment.Balance.back().ShowItemIds = {fmt::format("item_{}", number)};
        SetLevels(balance);
    }

    void ChangeService()
    {
        switch (m_chance.Index(9))
        {
        case 0:
            return PublishPicture(m_chance.Index(3));
        case 1:
        case 2:
            return PublishLevels(m_chance.Index(3));
        case 3:
            m_wasRemoved = m_isRemoved = true;
            return All.Events.RemoveEvents();
        case 4:
            if (!Entry.Packages.empty())
                Entry.Packages.erase(
                    Entry.Packages.begin() + std::ptrdiff_t(m_chance.Index(Entry.Packages.size())));
            break;
        case 5:
            Entry = m_whole;
            break;
        case 6:
            Entry.Awards = {{AwardId + std::uint32_t(m_chance.Index(3))}};
            break;
        case 7:
            ChangeNumbers();
            break;
        case 8: // mirrors that lack some of the packages
        {
            constexpr std::array Missing{0, 0, int(Type::Banner), int(Type::Resources), int(Type::Levels)};
            const int missing = Missing[m_chance.Index(Missing.size())];
            m_isPackageMissing = missing != 0;
            All.Server.SetFaults(
                [missing](const Request& request)
                {
                    const bool isMissing =
                        request.Path.find(fmt::format("/{}/", missing)) != request.Path.npos;
                    if (isMissing) return Fault{Fault::Kind::Status, 404};
                    return Fault();
                });
            return;
        }
        }
        m_isRemoved = false;
        All.Events.SetEvent(Entry);
    }
    /// All packages are others now.
    void ChangeNumbers()
    {
        PackageId = EventId + std::uint32_t(m_chance.Index(3));
        for (MasterConfigEventPackage& package : m_whole.Packages)
            package.PackageId = PackageId;
        Entry = m_whole;
        SetPackage(Type::Banner, engine::ReadAsset("packages/kite_day_banner.bundle"));
        PublishPicture(m_chance.Index(3));
        PublishLevels(m_chance.Index(3));
    }

    void DoSomething(bool mayVisit)
    {
        switch (m_chance.Index(8))
        {
        case 0:
            return Begin();
        case 1:
        case 2:
            return Game.BeginSession();
        case 3:
            return platform::Application::Current().SetNetwork(m_chance.Index(3) > 0);
        default:
            if (mayVisit) Visit(m_chance.Index(6) == 0);
        }
    }

    void Visit(bool wins)
    {
        const auto event = Event();
        if (!event) return;
        if (!event->Packages.PrepareScreen())
        {
            if (m_hasOpened) m_fault = "it doesn't open any more";
            const auto waits = event->Packages.ResourcesLoaded().Subscribe([](auto) {});
            event->Packages.DownloadResources();
            Host.Run(5);
            const bool isThere = event->Packages.PrepareScreen().has_value();
            if (!isThere && !m_isPackageMissing && platform::Application::Current().HasNetwork())
                m_fault = "it doesn't come";
            if (!isThere) return;
        }
        m_hasOpened = true;
        event->SetEventScreenShown();
        if (event->Has(HolidayFlags::IsWin)) return;
        event->RequestLevel(Host.Make("PlayButton"));
        const auto& levels = Controller->PublicApi.Levels;
        levels.EventLevelStarted(Game.Requested);
        if (!wins) return levels.EventsLevelProgressChanged(Game.Requested, 0.5f);

        const std::string before = Progress();
        levels.EventLevelCompleted(Game.Requested, 60);
        if (Progress() == before) m_fault = "a won level doesn't count: " + before;
    }

    void CheckProgress()
    {
        const auto event = Event();
        if (!event)
        {
            if (m_wasThere && !m_wasRemoved) m_fault = "it has gone";
            m_hasOpened = false; // its packages have gone
            return;
        }
        m_wasThere = true;
        m_wasRemoved = m_isRemoved;
        if (!event->Segment()) return;
        const int last = event->Segment()->LevelCount() - 1, current = event->CurrentLevelIndex();
        if (current < std::min(m_wonLevels, last)) m_fault = "won levels are lost";
        m_wonLevels = current;
    }

    engine::Random m_chance;
    MasterConfigEvent m_whole;
    bool m_isPackageMissing = false;
    bool m_hasOpened = false;
    bool m_wasThere = false;
    bool m_isRemoved = false;  ///< from the list
    bool m_wasRemoved = false; ///< since the player has seen it
    int m_wonLevels = 0;
    std::string m_fault;
};

} // namespace

TEST_CASE("Holiday: whatever the services change, and whenever, it can be won")
{
    constexpr int Seeds = 8; // a change of the module deserves hundreds
    for (int seed = 1; seed <= Seeds; ++seed)
    {
        CAPTURE(seed);
        CHECK(HolidayChangesRun(std::uint64_t(seed)).Play(100) == "");
    }
}

} // namespace modules::holidays
