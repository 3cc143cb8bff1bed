#include "bindings/daily_challenge/DailyChallengeWrapper.h"
#include "core/ApplicationUtils.h"
#include "platform/Application.h"
#include "platform/WorkQueues.h"
#include "platform/files/IFiles.h"
#include "run/MenuRun.h"
#include "services/Services.h"

namespace bindings
{

namespace
{

/// The whole game while the service of the daily challenge has other packages, lacks this month or fails, and
/// files on the device are damaged. The player comes and goes meanwhile, and wants to play today's level.
class ChangingDaysRun
{
public:
    explicit ChangingDaysRun(std::uint64_t seed) : m_chance(seed)
    {
        m_services.LiveOps.SetEvents({});
        ChangeAnything();
        m_game.emplace(
            shell::Options{.SkipsLessons = true, .Services = m_services.Server.Url(), .Scene = "Menu"});
        m_game->SetConfig("events_preparation_enabled", "0"); // the banner stays in sight
        m_game->SetConfig("tournaments_enabled", "0");
        m_game->Run(m_chance.Range(1.f, 4.f));
    }

    /// After so many changes all is well, and the level has to be won.
    void Play(int changes)
    {
        for (int step = 0; step < changes; ++step)
        {
            ChangeAnything();
            if (m_chance.Index(3) == 0) BeginAnew();
            if (m_chance.Index(3) == 0) DamageLevels();
            PlayToday(false);
        }
        Mend();
        PlayToday(true);
    }

    static DailyChallengeWrapper& Daily() { return core::Need<DailyChallengeWrapper>(); }
    static float Progress()
    {
        return Daily().Controller().Data.GetProgressForDay(modules::daily_challenge::Today());
    }
    run::HeadlessGame& Game() { return *m_game; }

private:
    static std::string Month()
    {
        return modules::daily_challenge::ToDateStringBackend(modules::daily_challenge::Today());
    }

    void ChangeAnything()
    {
        using Kind = services::Fault::Kind;
        const services::Fault faults[] = {
            {}, {}, {Kind::Status, 500}, {Kind::Cut}, {Kind::Byte, 100}, {Kind::Delay, 4}, {Kind::NoHosts}};
        for (const char* path : {"api/v1/coord", "api/v1/dc-content", "mirror1/", "mirror2/"})
            m_services.Server.SetFault(
                fmt::format("/daily/{}", path), faults[m_chance.Index(std::size(faults))]);
        services::DailyMonths offer{.Version = std::to_string(++m_version)};
        if (m_chance.Index(4) == 0) offer.Missing = {"3_2026"};
        m_services.Daily.SetOffer(offer);
        if (m_game) platform::Application::Current().SetNetwork(m_chance.Index(5) > 0);
    }

    void Mend()
    {
        for (const char* path : {"api/v1/coord", "api/v1/dc-content", "mirror1/", "mirror2/"})
            m_services.Server.SetFault(fmt::format("/daily/{}", path), {});
        m_services.Daily.SetOffer({.Version = std::to_string(++m_version)});
        platform::Application::Current().SetNetwork(true);
    }

    /// Of the copies that stand beside the packages.
    void DamageLevels()
    {
        platform::WorkQueues::Current().WaitForAll();
        const auto folder = core::ApplicationUtils::OpsResources() / "DC";
        REQUIRE_FALSE(platform::CurrentFiles()->Write(folder / "3_2022.qpx", platform::Bytes(100, 'x')));
    }

    void BeginAnew()
    {
        m_game->BeginIn("Menu");
        m_game->Run(m_chance.Range(1.f, 4.f));
    }

    /// A level that could be begun once can always go on.
    void PlayToday(bool mustBegin)
    {
        const bool isThere = Daily().Controller().IsMonthThere(Month());
        m_game->Tap("DailyBanner");
        m_game->Run(isThere ? 3 : m_chance.Range(1.f, 8.f));
        if (isThere || mustBegin) REQUIRE(m_game->TopWindow() == "game_screen");
        if (m_game->TopWindow() != "game_screen")
        {
            for (int press = 0; press < 2 && m_game->TopWindow() != "main_screen"; ++press)
            {
                m_game->Press(engine::Key::Back); // in vain while a message comes up
                m_game->Run(1);
            }
            REQUIRE(m_game->TopWindow() == "main_screen");
            return;
        }

        auto& games = core::Need<game::GameModeController>();
        m_levels.insert(games.GameData().LevelId);
        CHECK(m_levels.size() == 1);
        if (mustBegin)
            games.WinLevel();
        else if (m_chance.Index(2) == 0)
            games.LoseLevel();
        games.OpenMainWindow();
        m_game->Run(2);
    }

    engine::Random m_chance;
    services::Services m_services;
    int m_version = 0;
    std::set<int> m_levels; ///< that were played today
    std::optional<run::HeadlessGame> m_game;
};

} // namespace

TEST_CASE("Daily level: whatever the service and the disk do meanwhile, it can be won")
{
    for (const std::uint64_t seed : {1, 2, 3})
    {
        CAPTURE(seed);
        ChangingDaysRun run(seed);
        run.Play(12);
        CHECK(run.Progress() == 1);
        CHECK(run.Game().TakeErrors().empty());
    }
}

} // namespace bindings
