#pragma once

#include "modules/events_core/EventPlay.h"
#include "modules/events_core/MasterConfig.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

namespace modules::events_core
{

/// Who an event is, for the statistics.
struct AnalyticsEventMeta
{
    std::string AnalyticsId;
    std::uint32_t EventId = 0;
    std::string EventTypeName;
    std::string ModuleVersion;
};

// All of these are sent by their names.

enum class EventShowState
{
    ready,
    loading,
};

enum class EventScreenType
{
    g_event_reward,
    g_event_tutorial,
    g_event_time_over,
    g_event_win,
    g_event_no_connection,
    g_event_smth_wrong,
    g_event_full_storage,
    ge_screen,
    lo_avatar_prom,
    lo_avatar_reward,
};

enum class ScreenActionType
{
    play,
    continue_, ///< sent as "continue"
    ok,
    back,
    contact_us,
    tutorial,
    apply,
    later,
};

enum class OpenPlacement
{
    ge_banner_coming_soon,
    g_startscreen,
    g_event_banner_active,
    g_event_reminder,
    g_event_winscreen,
    g_event_gamescreen,
    ge_screen,
    g_event_no_connection,
    g_event_smth_wrong,
    g_event_full_storage,
};

/// What the events core and its event types tell the statistics.
class EventsCoreAnalytics
{
public:
    static constexpr const char* ModuleName = "events.core";
    static constexpr const char* ModuleVersion = "1.6.1";
    /// Of the core's own files.
    static constexpr const char* ModuleFolder = "com.vellmont.events.core";

    /// More parameters, which never replace an event's own.
    using Additions = Dictionary<std::string, std::variant<std::string, std::int64_t>>;
    using Reason = native_bridge::HandledExceptionReason;

    /// Of the core itself. Event types have a module name and version of their own.
    static void GameHandledExceptionInternal(const std::string& source, Reason reason,
        const std::string& subject = {}, const std::string& message = {})
    {
        GameHandledException(ModuleName, ModuleVersion, source, reason, subject, message);
    }
    static void GameHandledException(std::string_view moduleName, const std::string& version,
        const std::string& source, Reason reason, const std::string& subject = {},
        const std::string& message = {});

    // What happens to packages. The core's own downloads have no event.
    static void DownloadError(const std::string& subject, std::string_view reason, std::string_view message,
        std::string_view url, const AnalyticsEventMeta& meta = {"", 0, ModuleName, ModuleVersion},
        const Additions& additions = {});
    static void DownloadSuccess(const AnalyticsEventMeta& meta, std::uint32_t seconds, float spaceMb,
        std::string_view url, EventPackageType category, bool isUpdate);
    static void ValidationError(const AnalyticsEventMeta& meta, const std::string& subject,
        std::string_view message, const Additions& additions = {});
    static void AvailabilityChanged(
        std::string_view eventTypeName, const std::string& version, bool isTypeEnabled, bool isEnabled);

    // What becomes of an event.
    static void EventStateChanged(std::string_view state, const AnalyticsEventMeta& meta,
        std::uint32_t segment, std::string_view message = {}, const Additions& additions = {});
    static void EventStart(
        const AnalyticsEventMeta& meta, std::uint32_t segment, const Additions& additions = {});
    static void EventRestart(const AnalyticsEventMeta& meta, std::uint32_t segment, std::uint32_t attempt,
        const Additions& additions = {});
    static void ProgressChanged(
        const AnalyticsEventMeta& meta, std::uint32_t segment, const Additions& additions = {});
    static void EventFinish(const AnalyticsEventMeta& meta, std::string_view reason, std::uint32_t segment,
        std::uint32_t stage, const Additions& additions = {});
    static void StageFinish(const AnalyticsEventMeta& meta, std::uint32_t segment, std::uint32_t stage,
        std::uint32_t seconds, const Additions& additions = {});
    /// The rewards by their names: "award" with its id, or a kind with its amount.
    static void RewardClaim(const AnalyticsEventMeta& meta, std::uint32_t segment, std::uint32_t seconds,
        const Dictionary<std::string, std::uint32_t>& rewards, const Additions& additions = {});
    static void Onboarding(const AnalyticsEventMeta& meta, std::string_view step, int totalSteps,
        const Additions& additions = {});

    static void LevelStart(const EventPlayRequest& request, const AnalyticsEventMeta& meta,
        std::uint32_t segment, std::uint32_t stage, const Additions& additions = {});
    static void LevelFinish(const EventPlayRequest& request, const AnalyticsEventMeta& meta,
        std::uint32_t segment, std::uint32_t stage, const EventBoosters& boosters, std::uint32_t seconds,
        const Additions& additions = {});
    static void LevelLose(const EventPlayRequest& request, const AnalyticsEventMeta& meta,
        std::uint32_t segment, std::uint32_t stage, std::uint32_t seconds, const Additions& additions = {});

    // What the player sees and does.
    static void ShowBanner(EventShowState state, const AnalyticsEventMeta& meta, std::uint32_t segment,
        std::string_view bannerType = {}, const Additions& additions = {});
    static void ClickBanner(EventShowState state, const AnalyticsEventMeta& meta, std::uint32_t segment,
        std::string_view bannerType = {}, const Additions& additions = {});
    static void ShowLoading(const AnalyticsEventMeta& meta);
    /// The screen is an `EventScreenType`'s name, or a name of its own.
    static void Screen(const AnalyticsEventMeta& meta, std::string_view screen, std::string_view placement,
        std::uint32_t segment, const Additions& additions = {});
    static void ScreenAction(const AnalyticsEventMeta& meta, std::string_view screen, ScreenActionType action,
        std::uint32_t segment, const Additions& additions = {});
    /// The same for an action that only one event type has.
    static void ScreenAction(
        const AnalyticsEventMeta& meta, std::string_view screen, std::string_view action);
    static void WidgetShow(const AnalyticsEventMeta& meta, const Additions& additions = {});
    static void WidgetAction(
        const AnalyticsEventMeta& meta, std::string_view action, const Additions& additions = {});
    static void Deeplink(const AnalyticsEventMeta& meta, std::string_view url, bool isAccepted,
        const Additions& additions = {});
};

} // namespace modules::events_core
