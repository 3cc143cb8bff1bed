#include "game/GameModeController.h"

#include "profile/GameSettings.h"
#include "profile/ProfileRun.h"
#include "profile/RoundSettings.h"

namespace game
{

namespace
{

/// A module's level, which notes what it is told.
struct GameOfTest final : DefaultGameData
{
    explicit GameOfTest(std::vector<std::string>& log) : DefaultGameData(12), Log(log) {}

    GameModeType Mode() const override { return GameModeType::LiveOps; }
    void SetSaveKey(profile::UserProfileManager& profile) const override { profile.SetLiveOpsSaveKey("12"); }
    void StartLevel() override { Log.push_back(fmt::format("start at {:.2f}", LevelProgress)); }
    void WinLevel() override { Log.push_back("win"); }
    void LoseLevel() override { throw std::runtime_error("a module's fault"); }
    bool OpenWinWindow(const WinWindowSettings&) override
    {
        Log.push_back("win window");
        return true;
    }
    bool OpenLoseWindow(const WinWindowSettings&) override { throw std::runtime_error("another one"); }

    std::vector<std::string>& Log;
};

} // namespace

TEST_CASE("GameModeController: a level's progress from its start to its result")
{
    profile::ProfileRun run;
    std::vector<std::string> log;
    GameModeController controller(
        run.Profile,
        [&](const std::string& placement, const std::function<void()>& onDone)
        {
            log.push_back(placement);
            onDone();
        },
        [&](const WinWindowSettings&) { log.push_back("usual window"); });
    auto& round = run.Profile.RoundSettings;
    const auto data = std::make_shared<GameOfTest>(log);
    controller.StartGame(data, {}, "game_start");
    CHECK(controller.IsNewGame());
    CHECK(run.Profile.GameSettings.LevelsCounter == 1);

    controller.StartLevel();
    round.StartMovesLeftWhite = round.CurrentMovesLeftWhite = 167;
    controller.UpdateLevelProgress();
    CHECK(data->LevelProgress == 0.05f);
    round.CurrentMovesLeftWhite = 100;
    controller.UpdateLevelProgress();
    CHECK(data->LevelProgress == doctest::Approx(0.40119761));

    controller.WinLevel();
    controller.UpdateLevelProgress(); // the last move is counted after the result
    controller.OpenWinWindow({});
    controller.StartPreviousGame();
    CHECK(controller.GameData().Mode() == GameModeType::Default);
    CHECK(controller.GameData().LevelId == -1);
    CHECK(log == std::vector<std::string>{"game_start", "start at 0.00", "win", "win window"});

    controller.StartGame(data); // which its records know
    CHECK_FALSE(controller.IsNewGame());
    controller.StartLevel();
    CHECK(log.back() == "start at 0.40");
    controller.LoseLevel();
    controller.OpenWinWindow({});
    CHECK(log.back() == "usual window"); // for the module's, which fails
    CHECK(run.Run.Host.TakeErrors().size() == 2);

    // The program ended between a win and its level.
    round.TargetPoints = 1;
    round.UserPoints = 1;
    run.Profile.SetDefaultSaveKey();
    controller.StartGame(data);
    CHECK(log.back() == "win");
    log.clear();
    controller.StartGame(data);
    CHECK(controller.IsNewGame());
    CHECK(log.empty());
}

} // namespace game
