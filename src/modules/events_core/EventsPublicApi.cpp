#include "modules/events_core/EventsPublicApi.h"

#include "modules/events_core/EventNotificationIntent.h"
#include "net/qpx/HashValue.h"

namespace modules::events_core
{

namespace
{

/// Calls for each enabled type that has the feature.
template <class Feature, class Call>
void ForEachWith(const SubControllerEventsProcessor& processor, Call call)
{
    for (const EventTypeControllerBase* type : processor.EnabledTypes())
        if (auto* feature = type->template GetFeature<Feature>()) call(*feature);
}

/// The first one that answers true ends it.
template <class Call>
bool AnyType(const SubControllerEventsProcessor& processor, Call call)
{
    return std::ranges::any_of(processor.EnabledTypes(), call);
}

void Append(auto& all, auto more)
{
    std::ranges::move(more, std::back_inserter(all));
}

} // namespace

void EventsPublicApiLevels::AnyLevelStarted(const AnyLevel& level) const
{
    ForEachWith<IEventTypeFeatureAnyLevels>(
        m_processor, [&](auto& feature) { feature.AnyLevelStarted(level); });
}

void EventsPublicApiLevels::AnyLevelCompleted(const AnyLevel& level) const
{
    ForEachWith<IEventTypeFeatureAnyLevels>(
        m_processor, [&](auto& feature) { feature.AnyLevelCompleted(level); });
}

void EventsPublicApiLevels::AnyLevelLose(const AnyLevel& level) const
{
    ForEachWith<IEventTypeFeatureAnyLevels>(m_processor, [&](auto& feature) { feature.AnyLevelLose(level); });
}

void EventsPublicApiLevels::EventLevelStarted(const EventPlayRequest& request) const
{
    if (auto* type = m_processor.FindEnabled(request.EventType))
        type->ProviderLevels().EventLevelStarted(request);
}

void EventsPublicApiLevels::EventsLevelProgressChanged(const EventPlayRequest& request, float progress) const
{
    if (auto* type = m_processor.FindEnabled(request.EventType))
        type->ProviderLevels().EventLevelProgressChanged(request, progress);
}

void EventsPublicApiLevels::EventLevelCompleted(
    const EventPlayRequest& request, std::uint32_t seconds, const EventBoosters& boosters) const
{
    if (auto* type = m_processor.FindEnabled(request.EventType))
        type->ProviderLevels().EventLevelCompleted(request, seconds, boosters);
}

void EventsPublicApiLevels::EventLevelLose(const EventPlayRequest& request, std::uint32_t seconds) const
{
    if (auto* type = m_processor.FindEnabled(request.EventType))
        type->ProviderLevels().EventLevelLose(request, seconds);
}

std::optional<platform::Bytes> EventsPublicApiLevels::GetBytesFromLevelPack(
    const EventKey& event, std::uint32_t fileHash) const
{
    auto* type = m_processor.FindEnabled(event.EventType);
    return type ? type->ProviderLevels().GetBytesFromLevelPack(event.EventId, fileHash) : std::nullopt;
}

std::optional<platform::Bytes> EventsPublicApiLevels::GetBytesFromLevelPack(
    const EventKey& event, std::string_view fileName) const
{
    return GetBytesFromLevelPack(event, net::HashValue::Hash(fileName));
}

bool EventsPublicApiUi::TryShowPopup(const OnDone& onPopupClosed) const
{
    return AnyType(m_processor, [&](auto* type) { return type->ProviderUi().TryShowPopup(onPopupClosed); });
}

bool EventsPublicApiUi::TryShowPopupOnWinScreen(const OnDone& onPopupClosed) const
{
    return AnyType(
        m_processor, [&](auto* type) { return type->ProviderUi().TryShowPopupOnWinScreen(onPopupClosed); });
}

bool EventsPublicApiUi::TryShowPreWinScreenAnimation(const OnDone& onAnimationDone) const
{
    return AnyType(m_processor,
        [&](auto* type)
        {
            auto* feature = type->template GetFeature<IEventTypeFeaturePreWinScreenAnimation>();
            return feature && feature->TryShowPreWinScreenAnimation(onAnimationDone);
        });
}

std::string EventsPublicApiUi::GetEventTitle(const EventKey& event) const
{
    auto* type = m_processor.FindEnabled(event.EventType);
    return type ? type->ProviderUi().GetEventTitle(event.EventId) : std::string();
}

std::optional<EventWinScreenData> EventsPublicApiUi::GetWinScreenData(const EventKey& event) const
{
    auto* type = m_processor.FindEnabled(event.EventType);
    return type ? type->ProviderUi().GetWinScreenData(event.EventId) : std::nullopt;
}

std::optional<EventActionSheetData> EventsPublicApiUi::GetActionSheetData(const EventKey& event) const
{
    auto* type = m_processor.FindEnabled(event.EventType);
    return type ? type->ProviderUi().GetActionSheetData(event.EventId) : std::nullopt;
}

std::vector<WinScreenWidgetPair> EventsPublicApiUi::GetWinScreenWidgets(int gameMode) const
{
    std::vector<WinScreenWidgetPair> all;
    for (const EventTypeControllerBase* type : m_processor.EnabledTypes())
    {
        auto* feature = type->GetFeature<IEventTypeFeatureWinScreenWidgets>();
        if (!feature) continue;
        auto widgets = feature->GetWidgets(gameMode);
        for (WinScreenWidgetPair& widget : widgets)
            widget.EventTypeId = type->EventTypeId();
        Append(all, std::move(widgets));
    }
    return all;
}

bool EventsPublicApiUi::OpenEventScreen(
    const EventKey& event, const std::string& placement, bool isBackToWinScreen) const
{
    auto* type = m_processor.FindEnabled(event.EventType);
    return type && type->ProviderUi().OpenEventScreen(event.EventId, placement, isBackToWinScreen);
}

void EventsPublicApiEvents::Initialize()
{
    const auto passOn = [this](auto& source, auto& event)
    {
        m_subscriptions.push_back(source.Subscribe(
            [&event](const EventKey& key, std::uint32_t segment) { event.Raise(key, segment); }));
    };
    for (EventTypeControllerBase* type : m_processor.AllTypes())
    {
        IEventTypeProviderEventsStates& states = type->ProviderEventsStates();
        passOn(states.EventLaunched(), EventLaunched);
        passOn(states.EventFinished(), EventFinished);
        passOn(states.EventLevelsValidated(), EventLevelsValidated);
    }
}

bool EventsPublicApiEvents::IsEventLevelsValidated(const EventKey& event) const
{
    auto* type = m_processor.FindEnabled(event.EventType);
    return type && type->ProviderEventsStates().IsLevelsValidated(event.EventId);
}

std::vector<EventPlayInfo> EventsPublicApiEvents::GetAvailableLevelsCount() const
{
    std::vector<EventPlayInfo> all;
    for (EventTypeControllerBase* type : m_processor.EnabledTypes())
        Append(all, type->ProviderEventsStates().GetEventsInfos());
    return all;
}

std::vector<EventNotificationData> EventsPublicApiEvents::GetNotifications() const
{
    std::vector<EventNotificationData> all;
    ForEachWith<IEventTypeFeatureNotifications>(
        m_processor, [&](auto& feature) { Append(all, feature.GetNotifications()); });
    return all;
}

bool EventsPublicApiEvents::TryOpenFromNotification(std::string_view intent) const
{
    const auto parsed = EventNotificationIntent::Parse(intent);
    auto* type = parsed ? m_processor.FindEnabled(parsed->EventTypeId) : nullptr;
    auto* feature = type ? type->GetFeature<IEventTypeFeatureNotifications>() : nullptr;
    return feature && feature->TryOpenFromNotification(*parsed);
}

bool EventsPublicApiEvents::TryOpenByDeeplink(std::string_view deeplink) const
{
    const auto parsed = common::DeepLink::Parse(deeplink);
    return parsed && AnyType(m_processor,
                         [&](auto* type)
                         {
                             auto* feature = type->template GetFeature<IEventTypeFeatureDeeplink>();
                             return feature && feature->TryOpenByDeeplink(*parsed);
                         });
}

void EventsPublicApiEvents::SetSubDisabledNewEventsState(std::uint32_t eventType, bool isEnabled) const
{
    const bool isCoreOn = !m_subscriptions.empty();
    if (isCoreOn) m_processor.SetNewEvents(eventType, isEnabled, m_config.CurrentMasterConfig());
}

void EventsPublicApiEvents::SetSubsDisabledNewEventsState(
    const std::vector<std::uint32_t>& eventTypes, bool areEnabled) const
{
    for (const std::uint32_t eventType : eventTypes)
        SetSubDisabledNewEventsState(eventType, areEnabled);
}

} // namespace modules::events_core
