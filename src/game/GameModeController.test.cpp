#include "game/GameModeController.h"
#include "profile/ProfileRun.h"

namespace game
{

namespace
{

struct ModeOfTest final : GameModeBase
{
    explicit ModeOfTest(std::vector<std::string>& log) : Log(log) {}

    void StartLevel() override { Log.push_back("start"); }
    void WinLevel() override { Log.push_back("win"); }
    void LoseLevel() override { Log.push_back("lose"); }
    void OpenWinWindow(const WinWindowSettings&) override { Log.push_back("win window"); }
    void OpenLoseWindow(const WinWindowSettings&) override { Log.push_back("lose window"); }

    std::vector<std::string>& Log;
};

} // namespace

TEST_CASE("GameModeController: a level's progress from its start to its result")
{
    profile::ProfileRun run;
    std::vector<std::string> log;
    GameModeController controller(
        run.Profile, [&](GameModeType, DefaultGameData&) { return std::make_unique<ModeOfTest>(log); },
        [&](const std::string& placement, const std::function<void()>& onDone)
        {
            log.push_back(placement);
            onDone();
        });
    auto& round = run.Profile.RoundSettings;
    const auto data = std::make_shared<LiveOpsGameData>(12);
    controller.StartGame(GameModeType::LiveOps, data, {}, "game_start");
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
    CHECK(controller.GameModeType() == GameModeType::Default);
    CHECK(controller.GameData().LevelId == -1);
    CHECK(log == std::vector<std::string>{"game_start", "start", "win", "win window"});

    controller.StartGame(GameModeType::LiveOps, data);
    controller.StartLevel();
    controller.LoseLevel();
    controller.OpenWinWindow({});
    CHECK(log.back() == "lose window");
}

} // namespace game
