#include "bindings/liveops/LiveOpsWrapper.h"
#include "core/di/ProjectContext.h"
#include "modules/liveops/LiveOpsRun.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"

#include <doctest/doctest.h>

namespace bindings
{

namespace
{

using namespace modules::liveops;

/// The whole game while the server changes an event: its levels, pictures and texts come in new versions and
/// under new numbers, can't be fetched, or are missing from the list. The player comes and goes meanwhile.
class ChangingEventRun
{
public:
    ChangingEventRun(LiveOpsEventType type, std::uint64_t seed) : m_chance(seed)
    {
        m_event = m_services.LiveOps.MakeEvent(type, 86'400, engine::VirtualClock::DefaultStart);
        if (m_chance.Index(2) == 0) ChangeLevels();
        m_services.LiveOps.SetEvents({m_event});
        m_game.emplace(
            shell::Options{.SkipsLessons = true, .Services = m_services.Server.Url(), .Scene = "Menu"});
        m_game->Run(m_chance.Range(0.5f, 4.f));
    }

    /// Until all levels are won, or nothing goes on any more. After so many changes all is well for good.
    void Play(int changes)
    {
        constexpr int Enough = 300;
        for (int step = 0; step < changes + Enough; ++step)
        {
            if (step <= changes) ChangeServer(step == changes);
            if (step == changes || m_chance.Index(3) == 0) BeginAnew();
            CheckProgress();
            if (Event() && Event()->State() == LiveOpsEventState::Won) return;
            if (Event() && Event()->CanShowFullUi()) PlayLevel();
        }
    }

    static LiveOpsEvent* Event() { return Controller().CurrentEvent(); }
    run::HeadlessGame& Game() { return *m_game; }

private:
    using Pack = std::optional<LiveOpsConfigResource> LiveOpsEventConfig::*;
    static constexpr Pack Packs[] = {&LiveOpsEventConfig::banner_pack, &LiveOpsEventConfig::resource_pack,
        &LiveOpsEventConfig::localization, &LiveOpsEventConfig::level_pack};

    static LiveOpsController& Controller() { return core::Need<LiveOpsWrapper>().Controller(); }

    void ChangeServer(bool isLast)
    {
        using services::Fault;
        const Pack pack = Packs[m_chance.Index(std::size(Packs))];
        const std::size_t change = isLast ? 0 : m_chance.Index(9);
        if (change == 1) ChangeLevels();
        if (change >= 2 && change <= 4) Renew(pack);

        if (change == 0)
            for (const Pack any : Packs)
                SetFault(any, {});
        if (change == 3) SetFault(pack, {Fault::Kind::Status, 404});
        if (change == 4) SetFault(pack, {m_chance.Index(2) == 0 ? Fault::Kind::Byte : Fault::Kind::Cut});

        LiveOpsEventConfig offered = m_event;
        if (change == 5) offered.*pack = {};
        m_services.LiveOps.SetEvents({offered});
        if (change == 6) m_services.LiveOps.SetEvents({}); // so it goes back to what it offered at first
        m_isAnswering = change != 8;
        m_services.Server.SetFault(
            "/liveops/api/", m_isAnswering ? Fault() : Fault{Fault::Kind::Status, 500});
        m_isListed = change != 7;
        m_services.LiveOps.SetDocument(m_isListed ? "" : R"({"content":[]})");
    }

    void SetFault(Pack pack, services::Fault fault)
    {
        for (const char* mirror : {"/liveops/first/", "/liveops/second/"})
            m_services.Server.SetFault(mirror + (m_event.*pack)->url, fault);
    }

    /// A later version, perhaps under another number.
    void Renew(Pack pack)
    {
        ++m_versions;
        m_event.updated_at = std::to_string(m_versions);
        (m_event.*pack)->updated_at = fmt::format("{}-01-01T00:00:00Z", 2100 + m_versions);
        if (m_chance.Index(2) == 0) (m_event.*pack)->id = 100 + m_versions;
    }

    void ChangeLevels()
    {
        constexpr int FirstBoard = 100, BoardCount = 24, MostStages = 3, MostLevels = 4;
        const bool isMap = m_event.seasonal_type == LiveOpsEventType::map;
        LiveOpsSequence sequence;
        int board = int(m_chance.Index(BoardCount));
        const int stages = 1 + int(m_chance.Index(MostStages));
        for (int stage = 0; stage < stages; ++stage)
        {
            const int count = isMap ? 1 + int(m_chance.Index(MostLevels)) : MostLevels;
            for (int i = 0; i < count; ++i, board += 5) // so that none comes twice
                sequence.Levels.push_back({stage, 1, std::to_string(FirstBoard + board % BoardCount), 1});
            const int end = int(sequence.Levels.size()), isEarly = m_chance.Index(4) == 0;
            sequence.Rewards.push_back({std::string(LiveOpsSequenceReward::Award), end - isEarly, stage + 1});
        }
        m_services.LiveOps.SetPackage(isMap ? "map_levels.qpx" : "postcards_levels.qpx",
            PackLevels({{"LiveOpsSequence", persistence::ToJson(sequence)}}));
        Renew(&LiveOpsEventConfig::level_pack);
    }

    void BeginAnew()
    {
        if (m_isAnswering) m_isKnown = m_isListed;
        m_isExpected = m_isKnown && m_wasReady;
        m_game->BeginIn("Menu");
        m_game->Run(m_chance.Range(0.5f, 4.f));
    }

    /// What could be played once can be played on, with all that was won.
    void CheckProgress()
    {
        if (m_isExpected)
        {
            m_game->Run(4);
            REQUIRE(Event());
            REQUIRE(Event()->CanShowFullUi());
        }
        if (!Event()) return;

        m_wasReady = m_wasReady || Event()->CanShowFullUi();
        for (const std::string& level : m_won)
            if (const LiveOpsLevel* listed = Event()->Stages().LevelsProgress().GetLevel(level))
                CHECK(listed->State == LiveOpsLevelState::Complete);
    }

    void OpenScreen()
    {
        if (m_game->TopWindow() == "main_screen")
        {
            REQUIRE(Controller().Screens.OpenLiveOpsEventScreen(LiveOpsScreenPlacement::Banner));
            Controller().Game().Ui.CloseStartScreen();
        }
        m_game->Run(5);
        for (int page = 0; page < 9 && m_game->IsReady("NextButton"); ++page)
        {
            m_game->Tap("NextButton");
            m_game->Run(4); // a gate may open
        }
    }

    void PlayLevel()
    {
        OpenScreen();
        if (!Event() || Event()->State() == LiveOpsEventState::Won) return;

        const LiveOpsLevel* next = Event()->Stages().LevelsProgress().GetFirstIncompleteLevel();
        REQUIRE(next);
        const std::string id = next->LevelId;
        const bool isMap = m_event.seasonal_type == LiveOpsEventType::map;
        m_game->Tap(isMap ? fmt::format("Level{}", next->LevelNum) : "PlayButton");
        m_game->Run(3);
        if (m_game->TopWindow() == "live_ops_action_sheet")
        {
            m_game->Tap(m_chance.Index(2) == 0 ? "ContinueButton" : "RestartButton");
            m_game->Run(3);
        }
        REQUIRE(m_game->TopWindow() == "game_screen");

        auto& games = core::Need<game::GameModeController>();
        REQUIRE(std::to_string(games.GameData().LevelId) == id);
        const std::size_t result = m_chance.Index(4); // with the last one the player leaves
        if (result == 0) games.LoseLevel();
        if (result == 1 || result == 2)
        {
            games.WinLevel();
            m_won.insert(id);
        }
        games.OpenMainWindow();
        m_game->Run(3);
    }

    engine::Random m_chance;
    services::Services m_services;
    LiveOpsEventConfig m_event; ///< as it is offered when all is well
    int m_versions = 0;
    bool m_isAnswering = true, m_isListed = true; ///< the server, and the event there
    bool m_isKnown = true;                        ///< by the last list that has come
    bool m_wasReady = false, m_isExpected = false;
    std::set<std::string> m_won;
    std::optional<run::HeadlessGame> m_game;
};

} // namespace

TEST_CASE("Live ops in the game: whatever the server changes meanwhile, an event can be won")
{
    for (const auto type : {LiveOpsEventType::map, LiveOpsEventType::postcard})
        for (const std::uint64_t seed : {1, 2})
        {
            CAPTURE(int(type));
            CAPTURE(seed);
            ChangingEventRun run(type, seed);
            run.Play(12);
            REQUIRE(run.Event());
            CHECK(run.Event()->State() == LiveOpsEventState::Won);
            CHECK(run.Game().TakeErrors().empty());
        }
}

} // namespace bindings
