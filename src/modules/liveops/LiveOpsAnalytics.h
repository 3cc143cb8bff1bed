#pragma once

#include "modules/liveops/event/LiveOpsEventProgress.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

namespace modules::liveops
{

/// Who an event is, for the statistics.
struct LiveOpsAnalyticsMeta
{
    std::string AnalyticsId;
    int Uid = -1;
    int Segment = 0;
};

/// What live ops tell the statistics. Members of enumerations are sent by their names.
class LiveOpsAnalytics
{
public:
    using Meta = LiveOpsAnalyticsMeta;

    enum class OpenPlacement
    {
        none,
        g_startscreen,
        g_event_banner_active,
        g_event_winscreen,
        ge_screen,
        g_event_gamescreen,
        g_event_losescreen,
        g_event_deeplink,
    };
    enum class PopupType
    {
        g_event_win,
        g_event_time_over,
        ge_screen,
        g_event_reward,
        g_event_no_connection,
        g_event_smth_wrong,
        g_event_full_storage,
    };
    enum class CloseAction
    {
        play,
        claim,
        continue_, ///< sent as "continue"
        ok,
        go_to_the_postcard,
        back,
        time_end,
        contact_us,
    };
    enum class FinishReason
    {
        win,
        timeout,
    };
    enum class FailReason
    {
        server = 1,
        disk_space = 2,
        config_error = 3,
        content = 4,
        level_pack = 5,
    };
    /// Whether the banner leads to the event's screen already.
    enum class BannerState
    {
        ready,
        loading,
    };

    // What becomes of an event.
    static void LiveOpsStarted(const Meta& event, LiveOpsEventType type);
    static void LiveopsFinish(const Meta& event, LiveOpsEventType type, FinishReason reason, int stage);
    /// The stage counts from 0, and is sent from 1.
    static void LiveOpsStageFinish(const Meta& event, int stage);
    static void LiveOpsApplyRewards(const Meta& event, const std::vector<LiveOpsRewardItem_v3>& rewards);
    static void LiveopsSegmentChanged(const Meta& event, std::string_view url, int segmentFrom);

    // What the player does.
    static void LiveOpsOnBoarding(const Meta& event, std::string_view step);
    static void LiveopsPopupOpen(const Meta& event, PopupType type, OpenPlacement placement);
    static void LiveopsPopupClose(const Meta& event, PopupType type, CloseAction action);
    static void LiveopsShowLoading(const Meta& event);
    static void LiveopsShowBanner(const Meta& event, BannerState state, std::string_view bannerType);
    static void LiveopsBannerClick(
        const Meta& event, BannerState state, std::string_view bannerType, int stage);
    static void LiveopsDeeplink(std::string_view url, bool isOpen);

    struct LevelMeta
    {
        int Num = -1;
        std::string Id;
        int Difficulty = -1;
        std::pair<int, int> Location; ///< on the event's screen
    };
    static void LiveOpsLevelStart(const Meta& event, const LevelMeta& level);
    using Boosters = std::map<std::string, std::string>; ///< that were used, with what they did
    static void LiveOpsLevelFinish(
        const Meta& event, const LevelMeta& level, int time1S, const Boosters& boosters);
    static void LiveOpsLevelLose(const Meta& event, const LevelMeta& level, int time1S);

    // What happens to packages and configurations.
    static void LiveopsDownloadError(
        const Meta& event, FailReason reason, std::string_view message, double time1s);
    static void LiveopsDownloadSuccess(const Meta& event, int time1S, std::int64_t freeBytes);
    static void LiveopsPackageDownloadSuccess(const Meta& event, int time1S, std::int64_t freeBytes,
        std::string_view url, LiveOpsResourceType type, bool isUpdate);
    static void LiveopsValidationError(const Meta& event, FailReason reason, std::string_view message);

    static void LiveOpsHandledException(std::string_view source, std::string_view subject,
        std::string_view message, native_bridge::HandledExceptionReason reason);
};

} // namespace modules::liveops
