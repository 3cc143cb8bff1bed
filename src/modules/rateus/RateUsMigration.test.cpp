#include "modules/rateus/RateUsController.h"

#include "platform/Application.h"
#include "run/MenuRun.h"

namespace modules::rateus
{

TEST_CASE("RateUsMigration: what an older version has counted goes on")
{
    run::MenuRun game;
    auto& values = game.Get<persistence::IDataProvider>();
    const auto record = RateUsDataWrapper::Create(game.Get<persistence::LocalStorage>());
    record->Delete();
    values.SetValue("rate_showing_count", 7);
    values.SetValue("rate_already_rated", 1);
    values.SetValue("rate_actual_level_fail_array", std::string(R"({"Array":[2,0,1]})"));
    TakeOverOldValues(values, *record);
    CHECK(record->Data().SuccessCounter == 6);
    CHECK(record->Data().IsAlreadyRated);
    CHECK(record->Data().RateLevelFail == persistence::Array<std::int32_t>{2, 0, 1});
    CHECK_FALSE(values.HasKey("rate_showing_count"));
    CHECK(values.HasKey("rate_already_rated"));

    values.SetValue("rate_showing_count", 3);
    TakeOverOldValues(values, *record);
    CHECK(record->Data().SuccessCounter == 6);
}

TEST_CASE("RateUsMigration: what a game has counted by itself goes on, also after a restart")
{
    run::MenuRun game;
    game.SetConfig("rate_us_impression", "2,9");
    game.SetConfig("rate_us_prev_level_error", "2");
    game.SetConfig("rate_us_prev_level_counted", "2");
    game.Run(0.5);
    auto& rateUs = game.Get<RateUsController>();
    rateUs.MigrateFromCustomRate({.SuccessCounter = 9,
        .ActualImpressionIndex = 1,
        .LastShowSuccess = 2,
        .FailedCounter = {0, 0, 1, 2}});
    CHECK_FALSE(rateUs.Logic.NeedShowRateUs().Result);
    CHECK(rateUs.Logic.LastFailedReasons() == std::vector{RateFailedReason::previous_level_failed});

    const auto stored = RateUsDataWrapper::Create(game.Get<persistence::LocalStorage>());
    CHECK(stored->Data().SuccessCounter == 9);
    CHECK(stored->Data().LastShowSuccess == 2);
    rateUs.MigrateFromCustomRate({.SuccessCounter = 9, .ActualImpressionIndex = 1, .LastShowSuccess = 2});
    rateUs.Logic.ClearCachedResponse();
    CHECK(rateUs.Logic.NeedShowRateUs().Result);
}

TEST_CASE("NativeRateUsProvider: the store's page needs a connection where the phone opens none itself")
{
    const run::MenuRun game;
    platform::Application::Current().SetNetwork(false);
    CHECK_FALSE(NativeRateUsProviderIos().OpenAppInPlayStore());
    CHECK(NativeRateUsProviderMock().OpenAppInPlayStore());
    platform::Application::Current().SetNetwork(true);
    CHECK(NativeRateUsProviderIos().OpenAppInPlayStore());
}

} // namespace modules::rateus
