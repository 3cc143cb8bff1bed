#include "modules/rateus/RateUsLogicController.h"

#include "run/MenuRun.h"

namespace modules::rateus
{

TEST_CASE("RateUsLogicController: the question is due after the listed wins, and then after each interval")
{
    struct Case
    {
        std::string_view Name;
        std::vector<std::pair<const char*, const char*>> Config;
        std::vector<int> Asked;
    };
    const Case cases[] = {
        {"as shipped, without waiting for days", {}, {3, 10, 20, 30}},
        {"an interval of its own", {{"rate_us_interval", "5"}}, {3, 10, 15, 20, 25, 30}},
        {"none after the list", {{"rate_us_interval", "0"}}, {3, 10}},
        {"in whatever order", {{"rate_us_impression", "\"8, 4\""}, {"rate_us_interval", "20"}}, {4, 8, 28}},
        {"an unreadable list", {{"rate_us_impression", "\"4,x\""}, {"rate_us_interval", "0"}}, {3, 10}},
        {"switched off", {{"rate_us_enabled", "0"}}, {}},
        {"not so soon again", {{"rate_us_days_after_rate", "3"}}, {3}},
        {"senseless numbers", {{"rate_us_prev_level_counted", "-7"}, {"rate_us_interval", "0"}}, {3, 10}},
        {"too many failures", {{"rate_us_actual_level_error", "0"}, {"rate_us_interval", "0"}}, {4, 10}},
        {"too many before", {{"rate_us_prev_level_error", "0"}, {"rate_us_prev_level_counted", "2"}},
            {3, 10, 20, 30}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        run::MenuRun game;
        game.SetConfig("rate_us_days_after_rate", "0");
        for (const auto& [key, value] : c.Config)
            game.SetConfig(key, value);
        game.Run(0.5);
        RateUsDataWrapper::Create(game.Get<persistence::LocalStorage>())->Delete(); // the game's own
        RateUsLogicController logic(game.Get<native_bridge::IConfigController>(),
            game.Get<native_bridge::IVellUtils>(), game.Get<persistence::LocalStorage>(),
            game.Get<persistence::IDataProvider>());
        std::vector<int> asked;
        for (int wins = 1; wins <= 30; ++wins)
        {
            if (wins == 3) logic.RegisterEvent(RateEventType::Failure); // on the third level
            logic.RegisterEvent(RateEventType::Success);
            if (!logic.NeedShowRateUs().Result)
            {
                logic.ClearCachedResponse();
                continue;
            }
            asked.push_back(wins);
            logic.RegisterEvent(RateEventType::ShowingRateUs);
            logic.ClearCachedResponse();
        }
        CHECK(asked == c.Asked);
    }
}

TEST_CASE("RateUsData: is stored as ever")
{
    RateUsData data;
    platform::Bytes bytes;
    REQUIRE(persistence::SerializeContainer(data, bytes));
    CHECK(bytes.size() == 62);
    data.RateLevelFail = {0, 1, 0, 2};
    data.PreferredLanguageCode = "de";
    REQUIRE(persistence::SerializeContainer(data, bytes));
    CHECK(bytes.size() == 80);
}

} // namespace modules::rateus
