#include "modules/liveops/LiveOpsAnalytics.h"

#include "modules/liveops/LiveOpsConstants.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

using native_bridge::VellMontAnalytics;

/// Begins with what all reports of an event have in common.
struct LiveOpsReport
{
    LiveOpsReport(const char* name, const LiveOpsAnalyticsMeta& event)
        : Event(VellMontAnalytics::Create(name))
    {
        Event.AddParam("id", event.AnalyticsId).AddParam("uid", event.Uid);
        Event.AddParam("module_ver", LiveOpsConstants::Version);
    }
    LiveOpsReport(
        const char* name, const LiveOpsAnalyticsMeta& event, const LiveOpsAnalytics::LevelMeta& level)
        : LiveOpsReport(name, event)
    {
        Event.AddParam("level_num", level.Num).AddParam("level_id", level.Id);
        Event.AddParam("difficulty_level", level.Difficulty).AddParam("segment_id", event.Segment);
    }

    LiveOpsReport& AddParam(std::string_view key, const auto& value)
    {
        Event.AddParam(key, value);
        return *this;
    }
    void Send() { Event.Send(); }

    VellMontAnalytics Event;
};

std::string TextOf(const std::pair<int, int>& location)
{
    return fmt::format("{},{}", location.first, location.second);
}

std::int64_t MiBOf(std::int64_t bytes)
{
    return bytes >> 20;
}

std::string_view CategoryOf(LiveOpsResourceType type)
{
    constexpr std::string_view Names[] = {"resources", "levels", "localization", "banner"};
    return Names[std::size_t(type)];
}

} // namespace

void LiveOpsAnalytics::LiveOpsStarted(const Meta& event, LiveOpsEventType type)
{
    LiveOpsReport("liveops_start", event).AddParam("type", type).AddParam("segment_id", event.Segment).Send();
}

void LiveOpsAnalytics::LiveopsFinish(const Meta& event, LiveOpsEventType type, FinishReason reason, int stage)
{
    LiveOpsReport report("liveops_finish", event);
    report.AddParam("type", type).AddParam("reason", reason).AddParam("stage", stage);
    report.AddParam("segment_id", event.Segment).Send();
}

void LiveOpsAnalytics::LiveOpsStageFinish(const Meta& event, int stage)
{
    LiveOpsReport report("liveops_stage_finish", event);
    report.AddParam("stage", stage + 1).AddParam("segment_id", event.Segment).Send();
}

void LiveOpsAnalytics::LiveOpsApplyRewards(
    const Meta& event, const std::vector<LiveOpsRewardItem_v3>& rewards)
{
    std::string message;
    for (const LiveOpsRewardItem_v3& reward : rewards)
        message += fmt::format("{}{}:{}", message.empty() ? "" : ",", engine::NameOf(reward.Type),
            reward.Type == LiveOpsRewardType::Medal ? std::int64_t(reward.Id) : reward.Data);
    LiveOpsReport("liveops_get_reward", event).AddParam("message", message).Send();
}

void LiveOpsAnalytics::LiveopsSegmentChanged(const Meta& event, std::string_view url, int segmentFrom)
{
    LiveOpsReport("liveops_segment_changed", event)
        .AddParam("url", url)
        .AddParam("segment_id", segmentFrom)
        .Send();
}

void LiveOpsAnalytics::LiveOpsOnBoarding(const Meta& event, std::string_view step)
{
    LiveOpsReport report("liveops_onboarding", event);
    report.AddParam("step", step).AddParam("total_steps", LiveOpsConstants::OnBoardingStep::TotalSteps);
    if (event.Segment != -1) report.AddParam("segment_id", event.Segment);
    report.Send();
}

void LiveOpsAnalytics::LiveopsPopupOpen(const Meta& event, PopupType type, OpenPlacement placement)
{
    LiveOpsReport report("liveops_popup_open", event);
    report.AddParam("type", type).AddParam("placement", placement);
    report.AddParam("segment_id", event.Segment).Send();
}

void LiveOpsAnalytics::LiveopsPopupClose(const Meta& event, PopupType type, CloseAction action)
{
    LiveOpsReport report("liveops_popup_close", event);
    report.AddParam("type", type);
    report.AddParam("action", action == CloseAction::continue_ ? "continue" : engine::NameOf(action));
    report.AddParam("segment_id", event.Segment).Send();
}

void LiveOpsAnalytics::LiveopsShowLoading(const Meta& event)
{
    LiveOpsReport("liveops_show_loading", event).Send();
}

void LiveOpsAnalytics::LiveopsShowBanner(const Meta& event, BannerState state, std::string_view bannerType)
{
    LiveOpsReport report("liveops_show_banner", event);
    report.AddParam("segment_id", event.Segment).AddParam("state", state).AddParam("type", bannerType).Send();
}

void LiveOpsAnalytics::LiveopsBannerClick(
    const Meta& event, BannerState state, std::string_view bannerType, int stage)
{
    LiveOpsReport report("liveops_banner_click", event);
    report.AddParam("segment_id", event.Segment).AddParam("stage", stage);
    report.AddParam("state", state).AddParam("type", bannerType).Send();
}

void LiveOpsAnalytics::LiveopsDeeplink(std::string_view url, bool isOpen)
{
    auto report = VellMontAnalytics::Create("liveops_deeplink");
    report.AddParam("url", url).AddParam("result", isOpen);
    report.AddParam("module_ver", LiveOpsConstants::Version).Send();
}

void LiveOpsAnalytics::LiveOpsLevelStart(const Meta& event, const LevelMeta& level)
{
    LiveOpsReport("liveops_level_start", event, level).AddParam("loc", TextOf(level.Location)).Send();
}

void LiveOpsAnalytics::LiveOpsLevelFinish(
    const Meta& event, const LevelMeta& level, int time1S, const Boosters& boosters)
{
    std::string used;
    for (const auto& [name, value] : boosters)
        used += fmt::format("{}{}:{}", used.empty() ? "" : ",", name, value);
    LiveOpsReport report("liveops_level_finish", event, level);
    report.AddParam("time_1s", time1S)
        .AddParam("loc", TextOf(level.Location))
        .AddParam("boosters", used)
        .Send();
}

void LiveOpsAnalytics::LiveOpsLevelLose(const Meta& event, const LevelMeta& level, int time1S)
{
    LiveOpsReport("liveops_level_lose", event, level).AddParam("time_1s", time1S).Send();
}

void LiveOpsAnalytics::LiveopsDownloadError(
    const Meta& event, FailReason reason, std::string_view message, double time1s)
{
    LiveOpsReport report("liveops_download_error", event);
    report.AddParam("reason", reason).AddParam("time_1s", time1s).AddParam("message", message).Send();
}

void LiveOpsAnalytics::LiveopsDownloadSuccess(const Meta& event, int time1S, std::int64_t freeBytes)
{
    LiveOpsReport report("liveops_download_success", event);
    report.AddParam("time_1s", time1S).AddParam("disk_space", MiBOf(freeBytes)).Send();
}

void LiveOpsAnalytics::LiveopsPackageDownloadSuccess(const Meta& event, int time1S, std::int64_t freeBytes,
    std::string_view url, LiveOpsResourceType type, bool isUpdate)
{
    LiveOpsReport report("liveops_package_download_success", event);
    report.AddParam("time_1s", time1S).AddParam("disk_space", MiBOf(freeBytes)).AddParam("url", url);
    report.AddParam("category", CategoryOf(type)).AddParam("update", isUpdate).Send();
}

void LiveOpsAnalytics::LiveopsValidationError(const Meta& event, FailReason reason, std::string_view message)
{
    LiveOpsReport report("liveops_validation_error", event);
    report.AddParam("reason", int(reason)).AddParam("message", message).Send();
}

void LiveOpsAnalytics::LiveOpsHandledException(std::string_view source, std::string_view subject,
    std::string_view message, native_bridge::HandledExceptionReason reason)
{
    VellMontAnalytics::HandledException(
        "liveops", source, reason, LiveOpsConstants::Version, std::string(subject), std::string(message));
}

} // namespace modules::liveops
