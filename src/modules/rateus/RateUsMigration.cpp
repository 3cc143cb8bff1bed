#include "modules/rateus/RateUsMigration.h"

#include <nlohmann/json.hpp>

namespace modules::rateus
{

namespace
{

persistence::Array<std::int32_t> ReadOldFailures(const std::string& text)
{
    persistence::Array<std::int32_t> failures;
    const auto json = nlohmann::json::parse(text, nullptr, false);
    if (!json.is_object() || !json.contains("Array") || !json["Array"].is_array()) return failures;
    for (const auto& count : json["Array"])
        failures.push_back(count.is_number_integer() ? count.get<std::int32_t>() : 0);
    return failures;
}

} // namespace

void TakeOverOldValues(persistence::IDataProvider& values, RateUsDataWrapper& record)
{
    if (record.IsExistsOnDisk()) return;

    RateUsData& data = record.Data();
    data.SuccessCounter = values.GetValue("rate_showing_count", 1) - 1;
    data.ActualImpressionIndex = values.GetValue("rate_actual_impression_index", 0);
    data.LastShowSuccess = values.GetValue("rate_last_show_Index", 0);
    data.RateLevelFail = ReadOldFailures(values.GetValue("rate_actual_level_fail_array", std::string()));
    data.TimeAfterShowingRate = values.GetValue("rate_time", std::int64_t(0));
    data.IsAlreadyRated = values.GetValue("rate_already_rated", 0) == 1;
    data.PreferredLanguageCode = values.GetValue("rate_preferred_language_code", std::string());
    if (!record.Write().IsSuccess()) return; // the next start tries again

    for (const char* key : {"rate_showing_count", "rate_actual_impression_index", "rate_last_show_Index",
             "rate_actual_level_fail_array", "rate_time", "rate_preferred_language_code"})
        values.Delete(key);
}

} // namespace modules::rateus
