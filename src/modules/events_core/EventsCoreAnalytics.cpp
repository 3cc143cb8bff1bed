#include "modules/events_core/EventsCoreAnalytics.h"

#include "engine/Strings.h"

#include <fmt/format.h>

namespace modules::events_core
{

namespace
{

/// Begins with its state, if it tells of one, and with what all events have in common, and ends with the
/// module's version.
class EventReport
{
public:
    EventReport(const char* name, const AnalyticsEventMeta& meta, std::string_view state = {})
        : m_version(meta.ModuleVersion), m_event(native_bridge::VellMontAnalytics::Create(name))
    {
        if (!state.empty()) Add("state", state);
        Add("id", meta.AnalyticsId).Add("uid", meta.EventId).Add("lo_type", meta.EventTypeName);
    }
    /// Of a level: its request knows the event better.
    EventReport(const char* name, const EventPlayRequest& request, const AnalyticsEventMeta& meta)
        : EventReport(
              name, {request.EventAnalyticsId, request.EventId, meta.EventTypeName, meta.ModuleVersion})
    {
    }

    template <class T>
    EventReport& Add(std::string_view key, const T& value)
    {
        m_event.AddParam(key, value);
        m_keys.emplace_back(key);
        return *this;
    }

    void Send(const EventsCoreAnalytics::Additions& additions = {})
    {
        Add("module_ver", m_version);
        for (const auto& [key, value] : additions)
            if (std::ranges::find(m_keys, key) == m_keys.end())
                std::visit([&](const auto& known) { m_event.AddParam(key, known); }, value);
        m_event.Send();
    }

private:
    std::string m_version;
    native_bridge::VellMontAnalytics m_event;
    std::vector<std::string> m_keys;
};

template <class Value>
std::string FormatToString(const Dictionary<std::string, Value>& values)
{
    std::string text;
    for (const auto& [key, value] : values)
        text += fmt::format("{}{}:{}", text.empty() ? "" : ",", key, value);
    return text;
}

void SendBanner(const char* name, EventShowState state, const AnalyticsEventMeta& meta, std::uint32_t segment,
    std::string_view bannerType, const EventsCoreAnalytics::Additions& additions)
{
    EventReport report(name, meta);
    report.Add("segment_id", segment).Add("state", state);
    report.Add("type", bannerType.empty() ? "standard" : bannerType).Send(additions);
}

std::string_view NameOf(ScreenActionType action)
{
    return action == ScreenActionType::continue_ ? "continue" : engine::NameOf(action);
}

} // namespace

void EventsCoreAnalytics::GameHandledException(std::string_view moduleName, const std::string& version,
    const std::string& source, Reason reason, const std::string& subject, const std::string& message)
{
    auto event = native_bridge::VellMontAnalytics::Create("game_handled_exception");
    event.AddParam("module", moduleName).AddParam("version", version);
    event.AddParam("source", source).AddParam("reason", reason);
    if (!subject.empty()) event.AddParam("object", subject);
    if (!message.empty()) event.AddParam("message", message);
    event.Send();
}

void EventsCoreAnalytics::DownloadError(const std::string& subject, std::string_view reason,
    std::string_view message, std::string_view url, const AnalyticsEventMeta& meta,
    const Additions& additions)
{
    EventReport report("lo_download_error", meta);
    report.Add("object", subject).Add("reason", reason).Add("message", message);
    report.Add("url", url).Send(additions);
}

void EventsCoreAnalytics::DownloadSuccess(const AnalyticsEventMeta& meta, std::uint32_t seconds,
    float spaceMb, std::string_view url, EventPackageType category, bool isUpdate)
{
    EventReport report("lo_package_download_success", meta);
    report.Add("time_1s", seconds).Add("disk_space", spaceMb).Add("url", url);
    report.Add("category", engine::ToLowerCase(engine::NameOf(category)));
    report.Add("update", std::string_view(isUpdate ? "true" : "false")).Send();
}

void EventsCoreAnalytics::ValidationError(const AnalyticsEventMeta& meta, const std::string& subject,
    std::string_view message, const Additions& additions)
{
    EventReport("lo_validation_error", meta).Add("object", subject).Add("message", message).Send(additions);
}

void EventsCoreAnalytics::AvailabilityChanged(
    std::string_view eventTypeName, const std::string& version, bool isTypeEnabled, bool isEnabled)
{
    const auto state = [](bool isOn) { return isOn ? "on" : "off"; };
    native_bridge::VellMontAnalytics::Create("lo_availability")
        .AddParam("lo_type", eventTypeName)
        .AddParam("state", state(isTypeEnabled))
        .AddParam("result", state(isEnabled))
        .AddParam("module_ver", version)
        .Send();
}

void EventsCoreAnalytics::EventStateChanged(std::string_view state, const AnalyticsEventMeta& meta,
    std::uint32_t segment, std::string_view message, const Additions& additions)
{
    EventReport report("lo_state", meta, state);
    report.Add("segment_id", segment).Add("message", message).Send(additions);
}

void EventsCoreAnalytics::EventStart(
    const AnalyticsEventMeta& meta, std::uint32_t segment, const Additions& additions)
{
    EventReport("lo_start", meta).Add("segment_id", segment).Send(additions);
}

void EventsCoreAnalytics::EventRestart(
    const AnalyticsEventMeta& meta, std::uint32_t segment, std::uint32_t attempt, const Additions& additions)
{
    EventReport("lo_restart", meta).Add("segment_id", segment).Add("attempt_num", attempt).Send(additions);
}

void EventsCoreAnalytics::ProgressChanged(
    const AnalyticsEventMeta& meta, std::uint32_t segment, const Additions& additions)
{
    EventReport("lo_progress", meta).Add("segment_id", segment).Send(additions);
}

void EventsCoreAnalytics::EventFinish(const AnalyticsEventMeta& meta, std::string_view reason,
    std::uint32_t segment, std::uint32_t stage, const Additions& additions)
{
    EventReport report("lo_finish", meta);
    report.Add("reason", reason).Add("stage", stage).Add("segment_id", segment).Send(additions);
}

void EventsCoreAnalytics::StageFinish(const AnalyticsEventMeta& meta, std::uint32_t segment,
    std::uint32_t stage, std::uint32_t seconds, const Additions& additions)
{
    EventReport report("lo_stage_finish", meta);
    report.Add("time_1s", seconds).Add("segment_id", segment).Add("stage", stage).Send(additions);
}

void EventsCoreAnalytics::RewardClaim(const AnalyticsEventMeta& meta, std::uint32_t segment,
    std::uint32_t seconds, const Dictionary<std::string, std::uint32_t>& rewards, const Additions& additions)
{
    EventReport report("lo_reward_claim", meta);
    report.Add("time_1s", seconds).Add("segment_id", segment);
    report.Add("message", FormatToString(rewards)).Send(additions);
}

void EventsCoreAnalytics::Onboarding(
    const AnalyticsEventMeta& meta, std::string_view step, int totalSteps, const Additions& additions)
{
    EventReport("lo_onboarding", meta).Add("step", step).Add("total_steps", totalSteps).Send(additions);
}

void EventsCoreAnalytics::LevelStart(const EventPlayRequest& request, const AnalyticsEventMeta& meta,
    std::uint32_t segment, std::uint32_t stage, const Additions& additions)
{
    EventReport report("lo_level_start", request, meta);
    report.Add("level_num", request.LevelNum).Add("level_id", request.LevelId);
    report.Add("segment_id", segment).Add("stage", stage);
    report.Add("difficulty_level", request.Difficulty).Send(additions);
}

void EventsCoreAnalytics::LevelFinish(const EventPlayRequest& request, const AnalyticsEventMeta& meta,
    std::uint32_t segment, std::uint32_t stage, const EventBoosters& boosters, std::uint32_t seconds,
    const Additions& additions)
{
    EventReport report("lo_level_finish", request, meta);
    report.Add("time_1s", seconds).Add("level_num", request.LevelNum).Add("level_id", request.LevelId);
    report.Add("boosters", FormatToString(boosters)).Add("segment_id", segment).Add("stage", stage);
    report.Add("difficulty_level", request.Difficulty).Send(additions);
}

void EventsCoreAnalytics::LevelLose(const EventPlayRequest& request, const AnalyticsEventMeta& meta,
    std::uint32_t segment, std::uint32_t stage, std::uint32_t seconds, const Additions& additions)
{
    EventReport report("lo_level_lose", request, meta);
    report.Add("time_1s", seconds).Add("level_num", request.LevelNum).Add("level_id", request.LevelId);
    report.Add("segment_id", segment).Add("stage", stage);
    report.Add("difficulty_level", request.Difficulty).Send(additions);
}

void EventsCoreAnalytics::ShowBanner(EventShowState state, const AnalyticsEventMeta& meta,
    std::uint32_t segment, std::string_view bannerType, const Additions& additions)
{
    SendBanner("lo_show_banner", state, meta, segment, bannerType, additions);
}

void EventsCoreAnalytics::ClickBanner(EventShowState state, const AnalyticsEventMeta& meta,
    std::uint32_t segment, std::string_view bannerType, const Additions& additions)
{
    SendBanner("lo_banner_click", state, meta, segment, bannerType, additions);
}

void EventsCoreAnalytics::ShowLoading(const AnalyticsEventMeta& meta)
{
    EventReport("lo_show_loading", meta).Send();
}

void EventsCoreAnalytics::Screen(const AnalyticsEventMeta& meta, std::string_view screen,
    std::string_view placement, std::uint32_t segment, const Additions& additions)
{
    EventReport report("lo_screen", meta);
    report.Add("type", screen).Add("placement", placement).Add("segment_id", segment).Send(additions);
}

void EventsCoreAnalytics::ScreenAction(const AnalyticsEventMeta& meta, std::string_view screen,
    ScreenActionType action, std::uint32_t segment, const Additions& additions)
{
    EventReport report("lo_screen_action", meta);
    report.Add("type", screen).Add("action", NameOf(action)).Add("segment_id", segment).Send(additions);
}

void EventsCoreAnalytics::ScreenAction(
    const AnalyticsEventMeta& meta, std::string_view screen, std::string_view action)
{
    EventReport("lo_screen_action", meta).Add("type", screen).Add("action", action).Send();
}

void EventsCoreAnalytics::WidgetShow(const AnalyticsEventMeta& meta, const Additions& additions)
{
    EventReport("lo_widget", meta).Send(additions);
}

void EventsCoreAnalytics::WidgetAction(
    const AnalyticsEventMeta& meta, std::string_view action, const Additions& additions)
{
    EventReport("lo_widget_action", meta).Add("action", action).Send(additions);
}

void EventsCoreAnalytics::Deeplink(
    const AnalyticsEventMeta& meta, std::string_view url, bool isAccepted, const Additions& additions)
{
    EventReport("lo_deeplink", meta).Add("url", url).Add("result", int(isAccepted)).Send(additions);
}

} // namespace modules::events_core
