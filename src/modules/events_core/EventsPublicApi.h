#pragma once

#include "modules/events_core/SubControllerEventsProcessor.h"
#include "modules/events_core/SubControllerMasterConfig.h"

namespace modules::events_core
{

/// What the game tells of its levels, and asks about those of events.
class EventsPublicApiLevels
{
public:
    explicit EventsPublicApiLevels(const SubControllerEventsProcessor& processor) : m_processor(processor) {}

    // Of games that are no levels of an event.
    void AnyLevelStarted(const AnyLevel& level) const;
    void AnyLevelCompleted(const AnyLevel& level) const;
    void AnyLevelLose(const AnyLevel& level) const;

    void EventLevelStarted(const EventPlayRequest& request) const;
    void EventsLevelProgressChanged(const EventPlayRequest& request, float progress) const;
    void EventLevelCompleted(
        const EventPlayRequest& request, std::uint32_t seconds, const EventBoosters& boosters = {}) const;
    void EventLevelLose(const EventPlayRequest& request, std::uint32_t seconds) const;

    /// None when the event's levels have no such file.
    std::optional<platform::Bytes> GetBytesFromLevelPack(const EventKey& event, std::uint32_t fileHash) const;
    std::optional<platform::Bytes> GetBytesFromLevelPack(
        const EventKey& event, std::string_view fileName) const;
    /// The same as text, empty without such a file. None as long as no kind of event runs. The file is a name
    /// or its hash.
    template <class File>
    std::optional<std::string> GetStringFromLevelPack(const EventKey& event, const File& file) const
    {
        if (m_processor.EnabledTypes().empty()) return {};
        const platform::Bytes bytes = GetBytesFromLevelPack(event, file).value_or(platform::Bytes());
        return std::string(bytes.begin(), bytes.end());
    }

private:
    const SubControllerEventsProcessor& m_processor;
};

/// What events show in the game.
class EventsPublicApiUi
{
public:
    using OnDone = std::function<void()>;

    explicit EventsPublicApiUi(const SubControllerEventsProcessor& processor) : m_processor(processor) {}

    /// A pop-up waits to be shown.
    engine::Event<EventsPublicApiUi> ShowPopupRequest;
    void RequestShowPopup() { ShowPopupRequest.Raise(); }

    // One event type after another is asked, until one does it, which calls back at the end.
    bool TryShowPopup(const OnDone& onPopupClosed) const;
    bool TryShowPopupOnWinScreen(const OnDone& onPopupClosed) const;
    bool TryShowPreWinScreenAnimation(const OnDone& onAnimationDone) const;

    std::string GetEventTitle(const EventKey& event) const;
    std::optional<EventWinScreenData> GetWinScreenData(const EventKey& event) const;
    std::optional<EventActionSheetData> GetActionSheetData(const EventKey& event) const;
    std::vector<WinScreenWidgetPair> GetWinScreenWidgets(int gameMode) const;

    /// The placement is where the player comes from: an `OpenPlacement`'s name.
    bool OpenEventScreen(
        const EventKey& event, const std::string& placement, bool isBackToWinScreen = false) const;

private:
    const SubControllerEventsProcessor& m_processor;
};

/// Which events there are, and ways into them.
class EventsPublicApiEvents
{
public:
    EventsPublicApiEvents(SubControllerEventsProcessor& processor, const SubControllerMasterConfig& config)
        : m_processor(processor), m_config(config)
    {
    }

    // With the event and the segment of its content.
    engine::Event<EventsPublicApiEvents, const EventKey&, std::uint32_t> EventLaunched;
    engine::Event<EventsPublicApiEvents, const EventKey&, std::uint32_t> EventFinished;
    engine::Event<EventsPublicApiEvents, const EventKey&, std::uint32_t> EventLevelsValidated;
    /// Passes on what the event types raise.
    void Initialize();

    bool IsEventLevelsValidated(const EventKey& event) const;
    std::vector<EventPlayInfo> GetAvailableLevelsCount() const;

    std::vector<EventNotificationData> GetNotifications() const;
    /// False when nothing was opened.
    bool TryOpenFromNotification(std::string_view intent) const;
    bool TryOpenByDeeplink(std::string_view deeplink) const;

    /// Whether new events of a type may start from now on. Not heard while the core is switched off.
    void SetSubDisabledNewEventsState(std::uint32_t eventType, bool isEnabled) const;
    void SetSubsDisabledNewEventsState(const std::vector<std::uint32_t>& eventTypes, bool areEnabled) const;

private:
    SubControllerEventsProcessor& m_processor;
    const SubControllerMasterConfig& m_config;
    std::vector<engine::Subscription> m_subscriptions;
};

/// All that the game does with events. As long as the core is switched off, there are none.
struct SubControllerPublicApi
{
    EventsPublicApiLevels Levels;
    EventsPublicApiUi Ui;
    EventsPublicApiEvents Events;
};

} // namespace modules::events_core
