#pragma once

#include "core/StaticInstance.h"
#include "modules/event_preparation/Constants.h"
#include "modules/event_preparation/PreparationEventFeatures.h"
#include "modules/event_preparation/SubControllerBanner.h"
#include "modules/event_preparation/SubControllerLevels.h"
#include "modules/event_preparation/SubControllerProcessor.h"
#include "modules/event_preparation/SubControllerSounds.h"
#include "modules/event_preparation/screen/SubControllerUi.h"
#include "modules/event_preparation/widgets/PreparationEventFeatureWinScreenWidgets.h"
#include "modules/events_core/EventsController.h"

namespace modules::event_preparation
{

/// The kinds of games after which events with such levels have a widget in the win window.
using WidgetGameModes = std::map<LevelsMode, std::vector<int>>;

/// What the game decides for all holidays.
struct EventPreparationSettings
{
    std::optional<int> PopupsSortingIndex; ///< lifts their pop-ups above other canvases
    std::string OverrideClickSoundId;      ///< none: each event has its own
    /// Whose games count for events that take any game.
    std::vector<int> GameModes;
    WidgetGameModes ProgressWidgetModes;
    WidgetGameModes PromoWidgetModes; ///< for those that don't count
    bool IsEnabledByDefault = true;
};

/// The holiday, a kind of event that is won level by level. Its screen, banners and pop-ups find it as the
/// instance.
class EventPreparationController final : public events_core::EventTypeControllerBase,
                                         public core::StaticInstance<EventPreparationController>
{
public:
    EventPreparationController(
        native_bridge::IConfigController& configController, EventPreparationSettings settings = {});

    std::uint32_t EventTypeId() const override { return Constants::EventTypeId; }
    std::string EventTypeName() const override { return Constants::EventTypeName; }
    std::string Version() const override { return Constants::Version; }

    events_core::IEventTypeProviderBanner& ProviderBanner() override { return Banner; }
    events_core::IEventTypeProviderUi& ProviderUi() override { return Ui; }
    events_core::IEventTypeProviderLevels& ProviderLevels() override { return Levels; }
    events_core::IEventTypeProviderEventsStates& ProviderEventsStates() override { return Processor; }

    void SetEvents(const std::vector<MasterConfigEvent>& events) override { Processor.SetEvents(events); }
    std::vector<std::uint32_t> GetCachedEvents() const override
    {
        return Processor.GetCachedEventsIds(PreparationEventState::Active);
    }
    void OnSessionStateChanged(native_bridge::VellSessionState state) override
    {
        Processor.OnSessionStateChanged(state);
    }

    const EventPreparationSettings& Settings() const { return m_settings; }
    /// There as soon as there are events.
    const events_core::EventInitializationData& Core() const { return *m_core; }
    /// The player's progress.
    const events_core::EventFiles& Files() const { return BinaryFilesProvider.Syncable; }

private:
    bool CheckIsEnabled() override;
    CachedConfig OnInitialize(const events_core::EventInitializationData& core) override;

    native_bridge::IConfigController& m_configController;
    EventPreparationSettings m_settings;
    std::optional<events_core::EventInitializationData> m_core;

public:
    SubControllerBanner Banner;
    SubControllerLevels Levels;
    SubControllerUi Ui;
    SubControllerSounds Sounds;
    SubControllerProcessor Processor;

private:
    PreparationEventFeatureNotifications m_notifications;
    SubControllerDeepLink m_deepLink;
    PreparationEventFeatureAnyLevels m_anyLevels;
    PreparationEventFeatureWinScreenWidgets m_widgets;
};

} // namespace modules::event_preparation
