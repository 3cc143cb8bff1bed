#pragma once

#include "engine/Event.h"
#include "modules/common/DeepLink.h"
#include "modules/events_core/EventFiles.h"
#include "modules/events_core/EventPlay.h"
#include "modules/events_core/MasterConfig.h"
#include "native_bridge/IVellAppController.h"

#include <any>

namespace modules::events_core
{

struct EventInitializationData;
struct EventNotificationIntent;

/// An event begins to show itself in the menu.
struct BannerRequestMeta : EventKey
{
    std::string View; ///< the banner's template
    std::uint32_t StartDate = 0;
};

class IEventTypeProviderBanner
{
public:
    virtual ~IEventTypeProviderBanner() = default;

    virtual engine::EventSource<const BannerRequestMeta&>& BannerRequestShow() = 0;
    virtual engine::EventSource<const EventKey&>& BannerRequestHide() = 0;
    virtual std::vector<BannerRequestMeta> GetVisibleBanners() = 0;
};

/// Which events can be played. The events come with the event and the segment of its content.
class IEventTypeProviderEventsStates
{
public:
    using EventInfoSource = engine::EventSource<const EventKey&, std::uint32_t>;

    virtual ~IEventTypeProviderEventsStates() = default;

    virtual EventInfoSource& EventLaunched() = 0;
    virtual EventInfoSource& EventFinished() = 0;
    virtual EventInfoSource& EventLevelsValidated() = 0;
    virtual bool IsLevelsValidated(std::uint32_t eventId) = 0;
    virtual std::vector<EventPlayInfo> GetEventsInfos() = 0;
};

class IEventTypeProviderLevels
{
public:
    virtual ~IEventTypeProviderLevels() = default;

    virtual engine::EventSource<const EventPlayRequest&>& RequestLevelStart() = 0;
    /// None when the event's levels have no such file.
    virtual std::optional<platform::Bytes> GetBytesFromLevelPack(
        std::uint32_t eventId, std::uint32_t fileHash) = 0;

    virtual void EventLevelStarted(const EventPlayRequest& request) = 0;
    virtual void EventLevelProgressChanged(const EventPlayRequest& request, float progress) = 0;
    virtual void EventLevelCompleted(
        const EventPlayRequest& request, std::uint32_t seconds, const EventBoosters& boosters) = 0;
    virtual void EventLevelLose(const EventPlayRequest& request, std::uint32_t seconds) = 0;
};

class IEventTypeProviderUi
{
public:
    using OnClosed = std::function<void()>;

    virtual ~IEventTypeProviderUi() = default;

    virtual std::string GetEventTitle(std::uint32_t eventId) = 0;
    virtual std::optional<EventWinScreenData> GetWinScreenData(std::uint32_t eventId) = 0;
    virtual std::optional<EventActionSheetData> GetActionSheetData(std::uint32_t eventId) = 0;
    /// False when no pop-up waits to be shown.
    virtual bool TryShowPopup(OnClosed onClosed) = 0;
    virtual bool TryShowPopupOnWinScreen(OnClosed) { return false; }
    virtual bool OpenEventScreen(
        std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) = 0;
};

// What an event type may do beside that.

/// Follows the games that are no levels of an event.
class IEventTypeFeatureAnyLevels
{
public:
    virtual ~IEventTypeFeatureAnyLevels() = default;

    virtual void AnyLevelStarted(const AnyLevel&) {}
    virtual void AnyLevelCompleted(const AnyLevel&) {}
    virtual void AnyLevelLose(const AnyLevel&) {}
};

class IEventTypeFeatureDeeplink
{
public:
    virtual ~IEventTypeFeatureDeeplink() = default;
    /// True when the link has opened something.
    virtual bool TryOpenByDeeplink(const common::DeepLink& deeplink) = 0;
};

class IEventTypeFeatureNotifications
{
public:
    virtual ~IEventTypeFeatureNotifications() = default;
    virtual std::vector<EventNotificationData> GetNotifications() = 0;
    virtual bool TryOpenFromNotification(const EventNotificationIntent&) { return false; }
};

class IEventTypeFeaturePreWinScreenAnimation
{
public:
    virtual ~IEventTypeFeaturePreWinScreenAnimation() = default;
    /// True when an animation has begun; it calls back at its end.
    virtual bool TryShowPreWinScreenAnimation(std::function<void()> onDone) = 0;
};

/// Something for the game's win window.
struct WinScreenWidgetPair
{
    std::uint32_t EventTypeId = 0; ///< filled in by the core
    std::string WidgetTemplate;
    std::any Data; ///< for the widget
    bool IsWallet = false;
};

class IEventTypeFeatureWinScreenWidgets
{
public:
    virtual ~IEventTypeFeatureWinScreenWidgets() = default;
    virtual std::vector<WinScreenWidgetPair> GetWidgets(int gameMode) = 0;
};

/// A kind of event. The core hands it the events of its kind, and tells it what the player does. Its ids and
/// providers are there before it is initialised.
class EventTypeControllerBase
{
public:
    enum class CachedConfig
    {
        Keep,
        Clear, ///< the events that were stored mustn't be used any more
    };

    /// The folder is that of its files.
    explicit EventTypeControllerBase(const std::string& moduleDirectory)
        : BinaryFilesProvider(moduleDirectory)
    {
    }
    virtual ~EventTypeControllerBase() = default;

    virtual std::uint32_t EventTypeId() const = 0;
    virtual std::string EventTypeName() const = 0;
    virtual std::string Version() const = 0;

    virtual IEventTypeProviderBanner& ProviderBanner() = 0;
    virtual IEventTypeProviderUi& ProviderUi() = 0;
    virtual IEventTypeProviderLevels& ProviderLevels() = 0;
    virtual IEventTypeProviderEventsStates& ProviderEventsStates() = 0;

    /// Null when it has none.
    template <class Feature>
    Feature* GetFeature() const
    {
        return std::get<Feature*>(m_features);
    }

    CachedConfig Initialize(const EventInitializationData& core)
    {
        m_isEnabled = CheckIsEnabled();
        return m_isEnabled ? OnInitialize(core) : CachedConfig::Keep;
    }
    /// One that isn't only hears of sessions.
    bool IsEnabled() const { return m_isEnabled; }

    /// All events of this type; again in every session, mostly the same ones.
    virtual void SetEvents(const std::vector<MasterConfigEvent>& events) = 0;
    /// Those that it keeps, for the server.
    virtual std::vector<std::uint32_t> GetCachedEvents() const = 0;
    virtual void OnSessionStateChanged(native_bridge::VellSessionState) {}

protected:
    virtual bool CheckIsEnabled() { return true; }
    virtual CachedConfig OnInitialize(const EventInitializationData& core) = 0;

    template <class Feature>
    void AddFeature(Feature& feature)
    {
        std::get<Feature*>(m_features) = &feature;
    }

    CommonEventBinaryFilesProvider BinaryFilesProvider;

private:
    std::tuple<IEventTypeFeatureAnyLevels*, IEventTypeFeatureDeeplink*, IEventTypeFeatureNotifications*,
        IEventTypeFeaturePreWinScreenAnimation*, IEventTypeFeatureWinScreenWidgets*>
        m_features;
    bool m_isEnabled = false;
};

} // namespace modules::events_core
