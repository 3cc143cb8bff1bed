#include "modules/daily_challenge/packages/DailyChallengeResourceManager.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/packages/QpxResourceManager.h"

#include "native_bridge/VellAbController.h"
#include "net/NetworkRun.h"
#include "net/ServiceLinks.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Surroundings.h"
#include "services/Services.h"

namespace modules::daily_challenge
{

namespace
{

using Kind = services::Fault::Kind;

/// A new player on 1 March 2026: there are four months.
struct DailyDownloads : net::NetworkRun
{
    struct Program
    {
        explicit Program(DailyDownloads& run)
            : Data({}, run.Provider), Cache(OpenDailyPackages(run.Provider)),
              Api(run.Settings, run.App, run.Groups),
              Manager(run.Settings, Data, Cache, run.Provider, Api, run.App, run.DateChanged),
              m_subscriptions{Manager.OnQpxDownloaded.Subscribe(
                                  [&run](const std::string& month) { run.Note("got " + month); }),
                  Manager.OnDownloadError.Subscribe(
                      [&run](PopupReason reason, const core::IFallbackData& failure)
                      {
                          const auto* package = dynamic_cast<const DailyPackageFallbackData*>(&failure);
                          run.Note(
                              fmt::format("{} {}", engine::NameOf(reason), package ? package->Id : "list"));
                      })}
        {
        }

        DailyChallengeDataController Data;
        DailyPackages Cache;
        DailyChallengeBackendApi Api;
        DailyChallengeResourceManager Manager;

    private:
        std::array<engine::Subscription, 2> m_subscriptions;
    };

    DailyDownloads()
    {
        net::ServiceLinks::SetAddress(Services.Server.Url());
        Services.Server.SetFaults(
            [this](const services::Request& request)
            {
                std::lock_guard lock(m_mutex);
                if (request.Path.find("/months/") != request.Path.npos) ++m_packages;
                const auto fault = std::ranges::find_if(m_faults,
                    [&](const auto& entry) { return request.Path.find(entry.first) != request.Path.npos; });
                return fault == m_faults.end() ? services::Fault() : fault->second;
            });
    }

    void SetFaults(std::map<std::string, services::Fault> faults)
    {
        std::lock_guard lock(m_mutex);
        m_faults = std::move(faults);
    }
    int TakePackageRequests()
    {
        std::lock_guard lock(m_mutex);
        return std::exchange(m_packages, 0);
    }
    void BeginDay() { DateChanged.Raise(); }
    void Note(const std::string& what) { m_notes += (m_notes.empty() ? "" : ", ") + what; }
    std::string NotesAfter(double seconds)
    {
        Host.Run(seconds);
        return std::exchange(m_notes, {});
    }

    DailyChallengeSettings Settings;
    persistence::PreferencesDataProvider Provider;
    native_bridge::VellAbController Groups;
    engine::Event<DailyDownloads> DateChanged;

private:
    std::mutex m_mutex;
    std::map<std::string, services::Fault> m_faults;
    int m_packages = 0;
    std::string m_notes;

public:
    services::Services Services;
};

constexpr const char* AllMonths = "got 3_2026, got 2_2026, got 1_2026, got 12_2025";

} // namespace

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: each month once, today's first")
{
    auto program = std::make_unique<Program>(*this);
    CHECK(NotesAfter(2) == AllMonths);
    CHECK(program->Manager.ContentExists("3_2026"));
    CHECK_FALSE(program->Manager.ContentExists("4_2026"));
    CHECK(TakePackageRequests() == 4);

    program.reset();
    program = std::make_unique<Program>(*this);
    CHECK(NotesAfter(2) == "");
    CHECK(TakePackageRequests() == 0);
}

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: a month can be read, and fetched once more")
{
    Program program(*this);
    Host.Run(2);
    CHECK(program.Manager.GetResourceBytes("3_2026", "Levels"));
    CHECK_FALSE(program.Manager.GetResourceBytes("3_2026", "Levers"));
    CHECK_FALSE(program.Manager.GetResourceBytes("3_2027", "Levels"));

    TakePackageRequests();
    program.Manager.ForceUpdateContentForMonth("3_2026");
    Host.Run(1);
    CHECK(TakePackageRequests() == 1);
    CHECK(program.Cache.IsWaiting("3_2026"));
}

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: a month that somebody waits for goes first")
{
    SetFaults({{"/months/3_2026", {Kind::Delay, 2}}});
    Program program(*this);
    Host.Run(1);
    program.Manager.DownloadContent("12_2025");
    CHECK(NotesAfter(3) == "got 3_2026, got 12_2025, got 2_2026, got 1_2026");
}

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: a program that brings all levels along needs no packages")
{
    Settings.UseLocalQpx = true;
    Program program(*this);
    CHECK(NotesAfter(2) == "");
    CHECK(program.Manager.ContentExists("3_2026"));
    program.Manager.ForceUpdateContentForMonth("3_2026");
    Host.Run(1);
    CHECK(TakePackageRequests() == 0);
    TakeReports();
    DailyChallengeAnalytics::DailyChallengeBanner(DailyChallengeAnalytics::LoadingState::local);
    CHECK(TakeReports() == std::vector<std::string>{R"(dc_banner {"state":"","module_ver":"2.7.4"})"});
}

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: a package that is read often stays open")
{
    const Program program(*this);
    Host.Run(2);
    QpxResourceManager reader(program.Cache);
    const auto levels = reader.GetResourceBytes("3_2026", "Levels");
    REQUIRE(levels);
    CHECK_FALSE(reader.GetResourceBytes("3_2027", "Levels"));
    REQUIRE_FALSE(Files->Remove(program.Cache.GetPath("3_2026")));
    CHECK(reader.GetResourceBytes("3_2026", "Levels") == levels);
    reader.ReleaseResource("3_2026");
    CHECK_FALSE(reader.GetResourceBytes("3_2026", "Levels"));
}

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: the next mirror takes over without a word")
{
    SUBCASE("when one fails")
    {
        SetFaults({{"/mirror1/", {Kind::Status, 500}}});
    }
    SUBCASE("when one brings rubbish")
    {
        SetFaults({{"/mirror1/", {Kind::Byte, 100}}});
    }
    SUBCASE("when one is silent")
    {
        SetFaults({{"/mirror1/", {Kind::Delay, 40}}});
    }
    const Program program(*this);
    CHECK(NotesAfter(15) == AllMonths);
}

TEST_CASE_FIXTURE(
    DailyDownloads, "Daily downloads: a month that failed everywhere is told once, and tried again")
{
    SUBCASE("that isn't there")
    {
        SetFaults({{"/months/3_2026", {Kind::Status, 404}}});
    }
    SUBCASE("that is damaged, and leaves nothing on the disk")
    {
        SetFaults({{"/months/3_2026", {Kind::Byte, 100}}});
    }
    const Program program(*this);
    CHECK(NotesAfter(5) == "no_content 3_2026, got 2_2026, got 1_2026, got 12_2025");
    CHECK(Files->List(program.Cache.GetPath("2_2026").parent_path()).size() == 3);
    SetFaults({});
    CHECK(NotesAfter(30) == "got 3_2026");
}

TEST_CASE_FIXTURE(
    DailyDownloads, "Daily downloads: a month that begins meanwhile doesn't wait for the old ones")
{
    const engine::DateTime march = Host.Time.UtcNow();
    Host.Time.SetUtcNow(march.AddDays(-18));
    SetFaults({{"/months/1_2026", {Kind::Delay, 2.5}}});
    const Program program(*this);
    CHECK(NotesAfter(2) == "got 2_2026");
    Host.Time.SetUtcNow(march);
    BeginDay();
    CHECK(NotesAfter(1) == "got 3_2026");
    CHECK(NotesAfter(5) == "got 1_2026, got 12_2025, got 11_2025");
}

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: on a full disk, until there is room")
{
    Files->SetFault(
        [](auto, const std::filesystem::path& path)
        {
            const bool isPackage = path.string().find("dailychallenge") != std::string::npos;
            return isPackage ? std::make_error_code(std::errc::no_space_on_device) : std::error_code();
        });
    const Program program(*this);
    CHECK(NotesAfter(5) ==
          "storage_full 3_2026, storage_full 2_2026, storage_full 1_2026, storage_full 12_2025");
    CHECK(TakePackageRequests() == 4); // no second mirror is asked
    Files->SetFault({});
    CHECK(NotesAfter(30) == AllMonths);
}

TEST_CASE_FIXTURE(DailyDownloads, "Daily downloads: without the service or a network")
{
    SUBCASE("no network")
    {
        platform::Application::Current().SetNetwork(false);
        const Program program(*this);
        CHECK(NotesAfter(5) == "no_internet list");
        platform::Application::Current().SetNetwork(true);
        CHECK(NotesAfter(30) == AllMonths);
    }
    SUBCASE("no list")
    {
        SetFaults({{"/dc-content", {Kind::Status, 500}}});
        const Program program(*this);
        CHECK(NotesAfter(5) == "no_content list");
        CHECK(NotesAfter(30) == "no_content list");
        CHECK(NotesAfter(30) == "");
        SetFaults({});
        CHECK(NotesAfter(35) == AllMonths);
    }
    SUBCASE("a device in the wrong month")
    {
        SetFaults({{"/months/", {Kind::Status, 500}}});
        Host.Time.SetUtcNow(Host.Time.UtcNow().AddDays(-20));
        platform::Surroundings::Current().ClockIsAhead = -20 * engine::DateTime::TicksPerDay;
        const Program program(*this);
        Host.Run(5);
        CHECK(program.Manager.DefineErrorPopup() == PopupReason::incorrect_date);
    }
}

} // namespace modules::daily_challenge
