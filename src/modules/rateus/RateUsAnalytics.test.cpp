/*
 * Sends the four possible failure reports, for texts and fonts, each not downloaded or not
 * readable, and compares them with the exact events a NetworkRun has gathered.
 */
#include "modules/rateus/RateUsAnalytics.h"

#include "net/NetworkRun.h"

#include <doctest/doctest.h>

namespace modules::rateus
{

TEST_CASE("RateUsAnalytics: what became of the module's texts and fonts")
{
    net::NetworkRun run;
    // False goes first, so the expected list begins with the two download errors.
    for (const bool hasCome : {false, true})
    {
        RateUsAnalytics::SendLocalizationFailed("texts", hasCome);
        RateUsAnalytics::SendFontFailed("fonts", hasCome);
    }
    const auto report = [](std::string event, std::string source, std::string reason, std::string message)
    {
        // Written as plain text, so the order of parameters counts, and the version here must
        // change together with ModuleVersion.
        return event + R"( {"module":"com.vellmont.rateus","version":"1.11.5","source":")" + source +
               R"(","reason":")" + reason + R"(","message":")" + message + R"("})";
    };
    // Whole lists are compared: a missing, extra or misplaced report fails the check.
    CHECK(run.TakeReports() == std::vector{report("download_error", "texts", "download_error",
                                               "Failed to download RateUs localization file"),
                                   report("download_error", "fonts", "download_error",
                                       "Failed to download RateUs font file fonts"),
                                   report("game_handled_exception", "texts", "read_exception",
                                       "Failed to read RateUs localization file texts"),
                                   report("game_handled_exception", "fonts", "read_exception",
                                       "Failed to read RateUs font file from fonts")});
}

} // namespace modules::rateus
