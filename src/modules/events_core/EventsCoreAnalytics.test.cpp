#include "modules/events_core/EventsCoreAnalytics.h"

#include "modules/events_core/banners/CommonEventBannerAnalytics.h"
#include "net/NetworkRun.h"

#include <doctest/doctest.h>

namespace modules::events_core
{

TEST_CASE("EventsCoreAnalytics: what an event type adds never replaces an event's own parameters")
{
    net::NetworkRun run;
    const AnalyticsEventMeta meta{"kites", 7, "holiday", "1.0"};
    const EventsCoreAnalytics::Additions additions{{"id", "another"}, {"try", 2}};
    EventsCoreAnalytics::EventStateChanged("wait", meta, 3, "download_banner");
    EventsCoreAnalytics::Onboarding(meta, "3.2", 6, additions);
    EventsCoreAnalytics::DownloadError("cdn", "TimeOut", "late", "/a", meta, additions);
    CommonEventBannerAnalytics banner(
        meta, [] { return 3; }, [&] { return additions; });
    banner.OnFocusChanged(true);
    const std::vector<std::string> reports{
        R"(lo_state {"state":"wait","id":"kites","uid":7,"lo_type":"holiday","segment_id":3,)"
        R"("message":"download_banner","module_ver":"1.0"})",
        R"(lo_onboarding {"id":"kites","uid":7,"lo_type":"holiday","step":"3.2","total_steps":6,)"
        R"("module_ver":"1.0","try":2})",
        R"(lo_download_error {"id":"kites","uid":7,"lo_type":"holiday","object":"cdn","reason":"TimeOut",)"
        R"("message":"late","url":"/a","module_ver":"1.0","try":2})",
        R"(lo_show_banner {"id":"kites","uid":7,"lo_type":"holiday","segment_id":3,"state":"ready",)"
        R"("type":"standard","module_ver":"1.0","try":2})",
    };
    CHECK(run.TakeReports() == reports);
}

} // namespace modules::events_core
