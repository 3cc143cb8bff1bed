#include "modules/awards/AwardsAnalytics.h"

#include "net/NetworkRun.h"

#include <doctest/doctest.h>

namespace modules::awards
{

TEST_CASE("AwardsAnalytics: downloads, with the room that is left in whole megabytes")
{
    net::NetworkRun run;
    AwardsAnalytics::DownloadSuccess(12, 3, (5 << 20) - 1);
    AwardsAnalytics::DownloadError(12, AwardsAnalytics::AwardsLoadFailReason::disk_space, "full", 3);
    const std::vector<std::string> reports{
        R"(awards_download_success {"uid":12,"time_1s":3,"disk_space":4,"module_ver":"2.4.0"})",
        R"(awards_download_error {"uid":12,"reason":"disk_space","time_1s":3,"message":"full",)"
        R"("module_ver":"2.4.0"})"};
    CHECK(run.TakeReports() == reports);
}

} // namespace modules::awards
