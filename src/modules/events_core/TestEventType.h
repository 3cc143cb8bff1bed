#pragma once

#include "modules/common/DateTimer.h"
#include "modules/events_core/CommonEventDataProvider.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/packages/EventPackages.h"

namespace modules::events_core
{

/// For tests and the gallery: a plain kind of event. Its events begin when all that they wait for has come,
/// last as long as the server says, and can be played when all their packages are there.
class TestEventType final : public EventTypeControllerBase,
                            public IEventTypeProviderBanner,
                            public IEventTypeProviderEventsStates,
                            public IEventTypeProviderLevels,
                            public IEventTypeProviderUi,
                            public IEventTypeFeatureAnyLevels,
                            public IEventTypeFeatureDeeplink
{
public:
    static constexpr std::uint32_t TypeId = 7;

    TestEventType() : EventTypeControllerBase("test_events")
    {
        AddFeature<IEventTypeFeatureAnyLevels>(*this);
        AddFeature<IEventTypeFeatureDeeplink>(*this);
    }

    std::uint32_t EventTypeId() const override { return TypeId; }
    std::string EventTypeName() const override { return "test"; }
    std::string Version() const override { return "1.0"; }
    IEventTypeProviderBanner& ProviderBanner() override { return *this; }
    IEventTypeProviderUi& ProviderUi() override { return *this; }
    IEventTypeProviderLevels& ProviderLevels() override { return *this; }
    IEventTypeProviderEventsStates& ProviderEventsStates() override { return *this; }

    void SetEvents(const std::vector<MasterConfigEvent>& events) override;
    std::vector<std::uint32_t> GetCachedEvents() const override;

    /// What happened, by the event's number: "started 3".
    std::vector<std::string> TakeNotes() { return std::exchange(m_notes, {}); }
    /// The contents of its packages; none unless the event has begun and all of them are there.
    std::optional<std::string> Open(std::uint32_t eventId);
    std::uint32_t FinishedLevels(std::uint32_t eventId) const;

    engine::EventSource<const BannerRequestMeta&>& BannerRequestShow() override { return m_showBanner; }
    engine::EventSource<const EventKey&>& BannerRequestHide() override { return m_hideBanner; }
    std::vector<BannerRequestMeta> GetVisibleBanners() override;

    EventInfoSource& EventLaunched() override { return m_launched; }
    EventInfoSource& EventFinished() override { return m_finished; }
    EventInfoSource& EventLevelsValidated() override { return m_levelsValidated; }
    bool IsLevelsValidated(std::uint32_t eventId) override { return Open(eventId).has_value(); }
    std::vector<EventPlayInfo> GetEventsInfos() override { return {}; }

    engine::EventSource<const EventPlayRequest&>& RequestLevelStart() override { return m_startLevel; }
    std::optional<platform::Bytes> GetBytesFromLevelPack(std::uint32_t, std::uint32_t) override { return {}; }
    void EventLevelStarted(const EventPlayRequest&) override {}
    void EventLevelProgressChanged(const EventPlayRequest&, float) override {}
    void EventLevelCompleted(
        const EventPlayRequest& request, std::uint32_t seconds, const EventBoosters& boosters) override;
    void EventLevelLose(const EventPlayRequest& request, std::uint32_t) override
    {
        NoteText(request.AdditionalSubData);
    }
    void AnyLevelCompleted(const AnyLevel& level) override
    {
        const auto data = level.AdditionalSubsData.find(TypeId);
        if (data != level.AdditionalSubsData.end()) NoteText(data->second);
    }

    std::string GetEventTitle(std::uint32_t eventId) override { return fmt::format("Event {}", eventId); }
    std::optional<EventWinScreenData> GetWinScreenData(std::uint32_t) override { return {}; }
    std::optional<EventActionSheetData> GetActionSheetData(std::uint32_t) override { return {}; }
    /// For each event that has ended.
    bool TryShowPopup(OnClosed onClosed) override;
    bool OpenEventScreen(std::uint32_t eventId, const std::string&, bool) override
    {
        return Open(eventId).has_value();
    }
    bool TryOpenByDeeplink(const common::DeepLink& deeplink) override;

private:
    /// What is stored of an event.
    struct Progress
    {
        std::uint32_t StartDateUnix = 0; ///< 0 as long as it waits
        bool IsFinished = false;
        std::uint32_t FinishedLevels = 0;
        std::vector<MasterConfigEventPackage> Packages;
        std::vector<MasterConfigEventPackage> Updates;

        static constexpr std::uint16_t ContainerId = 1;
        static constexpr std::uint8_t ClassId = 1;
        using Fields = std::tuple<Field<1, &Progress::StartDateUnix>, Field<2, &Progress::IsFinished>,
            Field<3, &Progress::FinishedLevels>, Field<4, &Progress::Packages>, Field<5, &Progress::Updates>>;
    };
    struct TestEvent
    {
        MasterConfigEvent Config;
        CommonEventDataProvider<Progress> Stored;
        common::StartConditions Conditions;
        common::DateTimer Finish;
    };

    CachedConfig OnInitialize(const EventInitializationData& core) override;
    void SetEvent(const MasterConfigEvent& config);
    void Start(TestEvent& event);
    void WaitForFinish(TestEvent& event);
    void Note(std::string_view what, const TestEvent& event);
    void NoteText(const std::any& data)
    {
        if (const auto* text = std::any_cast<std::string>(&data)) m_notes.push_back(*text);
    }

    std::optional<EventInitializationData> m_core;
    std::map<std::uint32_t, std::unique_ptr<TestEvent>> m_events;
    std::vector<std::uint32_t> m_ended; ///< of which the player doesn't know yet
    std::vector<std::string> m_notes;
    engine::Event<TestEventType, const BannerRequestMeta&> m_showBanner;
    engine::Event<TestEventType, const EventKey&> m_hideBanner;
    engine::Event<TestEventType, const EventKey&, std::uint32_t> m_launched, m_finished, m_levelsValidated;
    engine::Event<TestEventType, const EventPlayRequest&> m_startLevel;
};

} // namespace modules::events_core
