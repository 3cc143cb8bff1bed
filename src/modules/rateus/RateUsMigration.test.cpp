#include "modules/rateus/RateUsMigration.h"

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

} // namespace modules::rateus
