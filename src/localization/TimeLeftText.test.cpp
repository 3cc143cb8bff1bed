#include "localization/TimeLeftText.h"

#include "engine/TestHost.h"
#include "localization/LocalizationController.h"
#include "localization/TestFiles.h"

namespace localization
{

TEST_CASE("TimeLeftText: the two largest units, in the words of whoever asks")
{
    engine::TestHost test;
    const auto makeFiles = [](const LocalizationTable& texts)
    { return LocalizationFiles{{MakeTextFile("en", texts)}}; };
    const auto makeProvider = [&](std::string name, const LocalizationTable& texts)
    {
        auto provider =
            std::make_unique<AdditionalLocalizationTextFileProvider>(name, "main", makeFiles(texts), 0);
        provider->Initialize("en");
        return provider;
    };
    LocalizationController controller(
        makeProvider("game", {{"left_d", "d"}, {"left_h", "h"}, {"left_m", "m"}, {"left_s", "s"}}));
    controller.Initialize();
    controller.TryAddAdditionalProvider(makeProvider("event", {{"left_h", " hours"}}));

    constexpr double Minute = 60, Hour = 3600, Day = 86400;
    const std::pair<double, std::string_view> cases[] = {
        {2 * Day + 5 * Hour + 3 * Minute, "2d 05h"},
        {Day, "1d 00h"},
        {Day - 1, "23h 59m"},
        {Hour, "1h 00m"},
        {Hour - 0.1, "59m 59s"},
        {0, "0m 00s"},
        {-0.1, ""},
    };
    for (const auto& [seconds, text] : cases)
    {
        CAPTURE(seconds);
        CHECK(TimeLeftText(seconds, "left") == text);
        if (seconds < 0) continue;
        const double next = seconds - SecondsToNextTimeLeftText(seconds);
        CHECK(TimeLeftText(next, "left") == text);
        CHECK(TimeLeftText(next - 0.01, "left") != text);
    }
    CHECK(TimeLeftText(Hour, "left", "event") == "1 hours 00m");
}

} // namespace localization
