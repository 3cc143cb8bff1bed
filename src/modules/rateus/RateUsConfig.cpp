/*
 * Reads the question's settings from the game's own file and lays remote values over a copy of
 * them. A remote key that is absent leaves the file's value as the fallback, and an unreadable
 * list of impressions is dropped as a whole.
 */
#include "modules/rateus/RateUsConfig.h"

#include "core/extensions/JsonExt.h"
#include "engine/Assets.h"
#include "engine/Strings.h"

#include <algorithm>

namespace modules::rateus
{

namespace
{

/// Numbers between commas. One that is none spoils all.
std::optional<std::vector<int>> ReadImpressions(std::string_view text)
{
    std::vector<int> impressions;
    // With `<=` the empty piece after a last comma is still tried as a number. The loop ends
    // because the last piece sets begin to size + 1.
    for (std::size_t begin = 0; begin <= text.size();)
    {
        const std::size_t end = std::min(text.find(',', begin), text.size());
        std::string_view number = text.substr(begin, end - begin);
        // "3, +10" gives the pieces "3" and " +10"; the second is stripped to "10" before it is
        // parsed.
        while (number.starts_with(' ') || number.starts_with('+'))
            number.remove_prefix(1);
        while (number.ends_with(' '))
            number.remove_suffix(1);
        const auto read = engine::TryParseNumber<int>(number);
        if (!read) return {};
        impressions.push_back(*read);
        begin = end + 1;
    }
    return impressions;
}

} // namespace

RateUsConfig RateUsConfig::Load()
{
    return core::ParseJsonFull<RateUsConfig>(engine::ReadAsset("settings/rate_us.json"));
}

RateUsConfig RateUsConfig::With(const native_bridge::IConfigController& remote) const
{
    constexpr int MostLevels = 100;

    // The settings of the file stay untouched, so With can be applied to them again.
    RateUsConfig config = *this;
    const auto read = [&remote](const char* key, auto& value) {
        // The casts let one lambda serve the whole numbers and the two enums.
        value = static_cast<std::remove_reference_t<decltype(value)>>(remote.GetConfigValue(key, int(value)));
    };
    // 0 and negative numbers switch the question off; without the key the file's choice stays.
    if (const auto isEnabled = remote.TryGetValue<int>("rate_us_enabled")) config.IsEnabled = *isEnabled > 0;
    const std::string impressions = remote.GetConfigValue("rate_us_impression", std::string());
    if (const auto list = ReadImpressions(impressions)) config.Impressions = *list;
    // Sorted after the choice, so a list from the file is put in order as well.
    std::ranges::sort(config.Impressions);
    read("rate_us_interval", config.Interval);
    read("rate_us_prev_level_counted", config.PrevLevelCounted);
    // -1 becomes 0, and 250 becomes 100.
    config.PrevLevelCounted = std::clamp(config.PrevLevelCounted, 0, MostLevels);
    read("rate_us_actual_level_error", config.ActualLevelError);
    read("rate_us_prev_level_error", config.PrevLevelError);
    read("rate_us_days_after_rate", config.DaysAfterRate);
    read("rate_us_days_after_crash", config.DaysAfterCrash);
    read("rate_us_days_after_anr", config.DaysAfterAnr);
    read("rate_us_custom_ui", config.Mode);
    read("rate_us_no_button_mode", config.NoButtonMode);
    return config;
}

} // namespace modules::rateus
