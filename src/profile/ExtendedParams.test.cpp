#include "profile/ExtendedParams.h"

#include "profile/ProfileRun.h"

namespace profile
{

TEST_CASE("ExtendedParams: values that make no sense are reported and left out")
{
    const std::tuple<nlohmann::json, std::function<bool(const ExtendedParams&)>, int> cases[] = {
        {nlohmann::json::object(),
            [](auto& params) { return params.IsNoOnePointGameEnabled() && params.GameInterDelay() == 150; },
            0},
        {{{"no_one_point_game_enabled", 0}}, [](auto& params) { return !params.IsNoOnePointGameEnabled(); },
            0},
        {{{"no_one_point_game_enabled", 2}}, [](auto& params) { return params.IsNoOnePointGameEnabled(); },
            1},
        {{{"game_inter_delay", 59}}, [](auto& params) { return params.GameInterDelay() == 150; }, 1},
        {{{"game_inter_delay", 60}}, [](auto& params) { return params.GameInterDelay() == 60; }, 0},
        {{{"bot_version", 2}}, [](auto& params) { return params.BotVersion() == 1; }, 1},
        {{{"bot_version", 7}}, [](auto& params) { return params.BotVersion() == 7; }, 0},
        {{{"rounds_with_inactivity_prompt", -1}},
            [](auto& params) { return params.RoundsWithInactivityPrompt() == 2; }, 1},
        {{{"smartdice", {{"smartdice_enabled", 1}}}},
            [](auto& params) { return !params.SmartDice().IsSmartDiceEnabled(); }, 1},
        {{{"smartdice", {{"smartdice_enabled", 1}, {"smartdice_player_min_set_pips", 70},
                            {"smartdice_player_max_set_pips", 40}}}},
            [](auto& params) {
                return params.SmartDice().IsSmartDiceEnabled() &&
                       params.SmartDice().SmartDicePlayerMinSetPips() == 31;
            },
            1},
    };
    for (const auto& [config, isRight, reports] : cases)
    {
        CAPTURE(config.dump());
        ProfileRun run(std::make_shared<platform::MemoryFiles>(), config);
        CHECK(isRight(run.Params));
        CHECK(run.TakeReasons() == std::vector<std::string>(std::size_t(reports), "invalid_value"));
    }
}

TEST_CASE("ExtendedParams: a late configuration is taken once")
{
    ProfileRun run;
    CHECK_FALSE(run.Params.IsNoOnePointGameEnabled());
    run.Config.Receive({{"undo_start_count", 7}});
    CHECK(run.Params.UndoStartCount() == 7);
    CHECK(run.Params.IsNoOnePointGameEnabled());
    run.Config.Receive({{"undo_start_count", 9}});
    CHECK(run.Params.UndoStartCount() == 7);
}

TEST_CASE("ExtendedParams: the configuration changes nothing that a group of players was given")
{
    ProfileRun run;
    run.Params.SetBotVersionByGroup(9); // one that the configuration doesn't know yet
    run.Params.SetIsNewOnboardingEnabledByGroup(true);
    run.Config.Receive({{"bot_version", 7}, {"is_new_onboarding_enabled", 0}});
    CHECK(run.Params.BotVersion() == 9);
    CHECK(run.Params.IsNewOnboardingEnabled());
}

TEST_CASE("GameSettings: the modules' difficulty follows the one that is chosen most, a step at a time")
{
    const std::tuple<std::vector<int>, int> cases[] = {
        {{2, 2}, 0}, {{2, 2, 2}, 1}, {{1, 2, 2}, 1}, {{0, 1, 2}, 0}, {{2, 2, 2, 2}, 2}, {{2, 2, 2, 2, 2}, 2}};
    for (const auto& [games, difficulty] : cases)
    {
        CAPTURE(games.size());
        ProfileRun run(std::make_shared<platform::MemoryFiles>(), {{"bot_dc_lo_pfh_enabled", 1}});
        for (const int game : games)
        {
            run.Profile.GameSettings.BotDifficulty = game;
            run.Profile.GameSettings.OnNewGameStarted();
        }
        CHECK(run.Profile.GameSettings.BotDifficultyForModulesLevels == difficulty);
        CHECK(run.Profile.GameSettings.GetBotDifficulty(3) == difficulty);
        CHECK(run.Profile.GameSettings.GetBotDifficulty(0) == games.back());
    }
}

} // namespace profile
