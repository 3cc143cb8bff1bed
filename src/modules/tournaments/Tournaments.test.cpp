#include "modules/tournaments/TournamentsRun.h"

namespace modules::tournaments
{

using namespace services;

using namespace modules::tournaments;

TEST_CASE("Tournaments: from the first matches to the medal, and on to the next one")
{
    TournamentsRun run;
    run.Begin();
    REQUIRE(run.Current());
    CHECK(run.Current()->State() == TournamentState::Pending);
    run.Wait(1.1);
    CHECK(run.Current()->State() == TournamentState::Active);
    CHECK(run.Current()->CalibrationGamesLeft() == 2);
    run.Play(3);
    run.Play(0);
    CHECK(run.TakeNotes() == "calibrated");
    const int last = run.Current()->PlaceIn(0).Rank;
    CHECK(last >= 40);

    run.Play(100);
    CHECK(run.Current()->PlaceIn(0).Rank == 0);
    CHECK(run.Current()->PlaceIn(0).Delta == last);
    run.Wait(29);
    CHECK(run.TakeNotes() == "ended");
    REQUIRE(run.Current()->IsFinished());
    CHECK(run.Current()->Achievements().size() == 1);

    const std::string ended = run.Current()->Id;
    run.Tournaments->Events.OnEventEndedPopUpShown();
    run.Tournaments->Events.FinishEvent();
    run.Wait(1);
    CHECK(run.TakeNotes() == "won 0");
    REQUIRE(run.Current());
    CHECK(run.Current()->Id != ended);
    CHECK(run.Current()->State() == TournamentState::Active);
}

TEST_CASE("Tournaments: each match counts once, and when it was played")
{
    TournamentsRun run;
    run.Begin();
    run.Wait(1.1);
    run.Play(1);
    run.Play(1);
    run.Play(5);

    SUBCASE("whatever the network does")
    {
        platform::Application::Current().SetNetwork(false);
        run.Play(7);
        CHECK(run.Current()->LocalTotalScore() == 12);
        CHECK(run.Current()->IsWaitingForUpdate());
        run.Begin();
        CHECK(run.Current()->LocalTotalScore() == 12);
        platform::Application::Current().SetNetwork(true);
        run.Wait(6);
    }
    SUBCASE("when it is told after the tournament's end")
    {
        platform::Application::Current().SetNetwork(false);
        run.Begin(); // the service's time isn't known
        run.Play(7);
        run.Wait(35);
        platform::Application::Current().SetNetwork(true);
        run.Begin();
    }
    SUBCASE("when the service's time is lost on its way after the tournament's end")
    {
        platform::Application::Current().SetNetwork(false);
        run.Begin();
        run.Play(7);
        run.Wait(35);
        platform::Application::Current().SetNetwork(true);
        run.SetFault("timestamp", {Fault::Kind::Cut});
        run.Begin();
        run.SetFault("timestamp", {});
        run.Wait(6);
    }
    SUBCASE("when the answer is lost")
    {
        run.SetFault("tournaments/2.0", {Fault::Kind::Cut});
        run.Play(7);
        run.SetFault("tournaments/2.0", {});
        run.Wait(6);
    }
    SUBCASE("with a wrong clock")
    {
        run.SetClockAhead(3 * 3600);
        run.End();
        run.SetFault("tournaments/2.0", {Fault::Kind::Status, 502});
        run.Begin(); // the service's time isn't known, and the clock is wrong
        run.Play(7);
        run.SetFault("tournaments/2.0", {});
        run.Wait(6);
    }
    SUBCASE("while another request is on its way")
    {
        run.SetFault("tournaments/2.0", {Fault::Kind::Delay, 2});
        run.Tournaments->Backend.TrySendRequestToServer(RequestReason::click);
        run.Play(7);
        run.Host.Run(6);
    }
    CHECK(run.Current()->LocalTotalScore() == 12);
    CHECK(run.Current()->PlaceIn(0).Score == 12);
    CHECK_FALSE(run.Current()->IsWaitingForUpdate());
}

TEST_CASE("Tournaments: what goes wrong doesn't stand in the way of the next one")
{
    TournamentsRun run;
    run.Begin();
    run.Wait(1.1);
    for (int i = 0; i < 4; ++i)
        run.Play(20);
    run.TakeNotes();
    const std::string first = run.Current()->Id;

    SUBCASE("a forgotten tournament")
    {
        run.All.Tournaments.Tell({"forget"}, {});
        run.Play(1);
        run.Host.Run(1);
        CHECK(run.TakeNotes() == "");
    }
    SUBCASE("times that no clock can have")
    {
        const std::int64_t timeLeft = run.Current()->SecondsLeft();
        for (const char* time : {"-9223372036854775808", "9223372036854775807", "0"})
        {
            run.All.Tournaments.Tell({"clock", time}, {});
            run.Play(1);
            CHECK(std::abs(run.Current()->SecondsLeft() - timeLeft) < 30);
        }
        run.Wait(30);
        run.Tournaments->Events.FinishEvent();
    }
    SUBCASE("a late result")
    {
        run.All.Tournaments.Tell({"late", "10"}, {});
        run.Wait(30);
        CHECK(run.Current()->State() == TournamentState::Finished);
        CHECK_FALSE(run.Current()->IsFinished());
        run.Wait(10);
        CHECK(run.TakeNotes() == "ended");
        run.Tournaments->Events.FinishEvent();
    }
    SUBCASE("the program ends while the result is shown")
    {
        run.Wait(30);
        run.Tournaments->Events.OnEventEndedPopUpShown();
        run.Begin();
    }
    SUBCASE("a result whose package never comes")
    {
        run.End();
        run.Wait(30);
        run.Provider->InvalidateResource("packages/tournament");
        common::PackageFiles("com.vellmont.tournaments").Remove("packages/tournament");
        run.SetFault("packages/tournament", {Fault::Kind::Status, 404});
        run.Begin();
        run.Wait(60);
        CHECK(run.Current() == nullptr);
        run.End();
        run.Host.Time.Advance(49 * 3600);
        run.Begin();
        run.Wait(60);
        CHECK(run.TakeNotes() == "won 0");
        run.SetFault("packages/tournament", {});
        run.Wait(70);
    }
    run.Host.Run(5);
    REQUIRE(run.Current());
    CHECK(run.Current()->Id != first);
    const persistence::ProgressCollection stored(run.Values, "tournaments_progress_");
    CHECK(stored.GetAll<TournamentsEventProgress>().size() == 1);
}

TEST_CASE("Tournaments: another player begins anew, and the first one's matches still count for the first")
{
    TournamentsRun run;
    run.Begin();
    run.Wait(1.1);
    run.Play(1);
    run.Play(1);
    run.Play(5);
    run.Authenticate("another");
    REQUIRE(run.Current());
    CHECK(run.Current()->CalibrationGamesLeft() == 2);
    run.Authenticate("");
    CHECK(run.Current() == nullptr);
}

TEST_CASE("Tournaments: a match that was on its way when another player came still counts")
{
    TournamentsRun run;
    run.Begin();
    run.Wait(1.1);
    run.Play(1);
    run.Play(1);
    run.SetFault("tournaments/2.0", {Fault::Kind::Delay, 4});
    run.Play(5);
    run.Authenticate("another");
    run.SetFault("tournaments/2.0", {});
    run.Authenticate("player");
    REQUIRE(run.Current());
    CHECK(run.Current()->CalibrationGamesLeft() == 1); // the service has forgotten the two before
}

TEST_CASE("Tournaments: matches that an earlier version has stored still count")
{
    TournamentsRun run;
    run.Begin();
    run.Wait(1.1);
    run.Play(1);
    run.Play(1);
    run.End();
    run.Values.SetValue("TournamentGamesMigratedKey", false);
    run.Values.SetValue("TournamentsSavedGameResults", fmt::format(R"({{"Results":[
            {{"ResultId":5,"Token":"player","Result":{{"hasServerTimeStamp":true,
                "RequestInfo":{{"time":"{0}","score":"7"}}}}}},
            {{"ResultId":6,"Token":"player","Result":{{"RequestInfo":{{"time":"{0}","score":"many"}}}}}}]}})",
                                                           TimeStampController::DeviceTime()));
    run.Begin();
    run.Host.Run(2);
    CHECK(run.Current()->PlaceIn(0).Score == 7);
}

TEST_CASE("Tournaments: what an earlier version has stored under other names is taken over")
{
    TournamentsRun run;
    run.Begin();
    run.Wait(1.1);
    run.Play(1);
    const auto valueOf = [&](const std::string& key) { return run.Values.GetValue(key, std::string()); };
    const std::string key = "tournaments_progress_TournamentsEventProgress" + run.Current()->Id;
    const std::string cached = valueOf("TournamentsCachedResources");
    REQUIRE(cached == R"({"Resources":["packages/tournament"]})");
    const std::string progress = valueOf(key);
    run.End();
    const std::string oldKey =
        "TournamentsProgress_TournamentsEventProgress" + key.substr(key.find("Progress") + 8);
    run.Values.SetValue(oldKey, progress);
    run.Values.SetValue("TournamentsProgress_ids", std::vector{oldKey});
    run.Values.SetValue("TournamentsCachedResources", std::vector<std::string>{"packages/tournament"});
    run.Values.Delete(key);
    run.Values.Delete("tournaments_progress_ids");

    run.Begin();
    CHECK(run.Current()->Progress().InitialGamesToCalibrate == 2);
    CHECK(valueOf(key) == progress);
    CHECK(valueOf("TournamentsCachedResources") == cached);
    CHECK_FALSE(run.Values.HasKey(oldKey));
}

TEST_CASE("Tournaments: how long a failed request waits")
{
    engine::TestHost host;
    TimeStampController time;
    BackendErrorResponseController errors(time);
    const auto fail = [&](std::string code, std::int64_t updateIn = 0)
    {
        net::WebRequestResponse response{.Headers = {{"responseCode", std::move(code)}}};
        if (updateIn != 0)
            response.Headers["X-Vell-Update-Time"] = std::to_string(time.ServerTimeStamp() + updateIn);
        time.SetNextRequestDelay(0);
        return errors.RegisterFail(response) ? time.NextRequestDelay() : -1;
    };
    const auto isAbout = [](std::int64_t seconds, int from, int to)
    { return seconds >= from * 60 && seconds <= to * 60 && seconds % 60 == 0; };
    CHECK(isAbout(fail("0"), 3, 5));
    CHECK(isAbout(fail("502"), 10, 15));
    CHECK(isAbout(fail("504"), 300, 359));
    CHECK(fail("0") == -1); // then somebody has to ask
    errors.RegisterSuccess();
    CHECK(isAbout(fail("404"), 300, 359));
    CHECK(fail("404", 100) == 100);
    CHECK(isAbout(fail("0"), 3, 5));
    CHECK(fail("302", 100) == -1);
}

TEST_CASE("Tournaments: answers that would do harm later are refused")
{
    const auto tournament = [](std::string id, bool isWhole)
    {
        const Tournament about{1'772'366'460, 1'740, 1, 0};
        TournamentResponse response{.uuid = std::move(id)};
        if (isWhole) response.info = about.Info();
        return response;
    };
    const BackendSingleResponse stored{"me", ApplicationResponse{}, tournament("a", true)};
    const TournamentResponse forgotten{.uuid = "a", .status = "not.found"};
    TournamentResponse withoutPlayer = tournament("a", false);
    withoutPlayer.scores.emplace().push_back({.u = "somebody"});

    struct Case
    {
        std::string_view Name;
        BackendSingleResponse Answer;
        bool IsFirst, IsAccepted;
    };
    const Case cases[] = {
        {"a whole first one", stored, true, true},
        {"a first one without a name", {"", ApplicationResponse{}, tournament("a", true)}, true, false},
        {"a first one without a description", {"me", ApplicationResponse{}, tournament("a", false)}, true,
            false},
        {"the same tournament", {.tournament = tournament("a", false)}, false, true},
        {"another one without a result", {.tournament = tournament("b", true)}, false, false},
        {"a result with the next one",
            {.tournament = tournament("b", true), .tournament_result = tournament("a", false)}, false, true},
        {"a result with a next one that nobody can show",
            {.tournament = tournament("b", false), .tournament_result = tournament("a", false)}, false,
            false},
        {"a result of another one", {.tournament_result = tournament("b", true)}, false, false},
        {"a forgotten one", {.tournament_result = forgotten}, false, true},
        {"a leaderboard without the player", {.tournament = withoutPlayer}, false, false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(AcceptResponse(persistence::ToJson(c.Answer), c.IsFirst ? std::nullopt : std::optional(stored))
                  .has_value() == c.IsAccepted);
    }
}

} // namespace modules::tournaments
