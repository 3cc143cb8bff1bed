#pragma once

#include "core/StaticInstance.h"
#include "modules/events_core/EventsController.h"
#include "modules/holidays/Constants.h"
#include "modules/holidays/HolidayFeatures.h"
#include "modules/holidays/SubControllerBanner.h"
#include "modules/holidays/SubControllerLevels.h"
#include "modules/holidays/SubControllerProcessor.h"
#include "modules/holidays/SubControllerSounds.h"
#include "modules/holidays/screen/HolidayWindows.h"
#include "modules/holidays/widgets/HolidayFeatureWinScreenWidgets.h"

namespace modules::holidays
{

/// The kinds of games after which events with such levels have a widget in the win window.
using WidgetGameModes = std::map<LevelsMode, std::vector<int>>;

/// What the game decides for all holidays.
struct HolidaySettings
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
class HolidayController final : public events_core::EventTypeControllerBase,
                                public core::StaticInstance<HolidayController>
{
public:
    HolidayController(native_bridge::IConfigController& configController, HolidaySettings settings = {});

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
        return Processor.GetCachedEventsIds(HolidayState::Active);
    }
    void OnSessionStateChanged(native_bridge::VellSessionState state) override
    {
        using enum native_bridge::VellSessionState;
        if (state == started || state == merged) m_notifications.OnReturn();
        Processor.OnSessionStateChanged(state);
    }

    const HolidaySettings& Settings() const { return m_settings; }
    /// There as soon as there are events.
    const events_core::EventInitializationData& Core() const { return *m_core; }
    /// The player's progress.
    const events_core::EventFiles& Files() const { return BinaryFilesProvider.Syncable; }

private:
    bool CheckIsEnabled() override;
    CachedConfig OnInitialize(const events_core::EventInitializationData& core) override;

    native_bridge::IConfigController& m_configController;
    HolidaySettings m_settings;
    std::optional<events_core::EventInitializationData> m_core;

public:
    SubControllerBanner Banner;
    SubControllerLevels Levels;
    HolidayWindows Ui;
    SubControllerSounds Sounds;
    SubControllerProcessor Processor;

private:
    HolidayFeatureNotifications m_notifications;
    SubControllerDeepLink m_deepLink;
    HolidayFeatureAnyLevels m_anyLevels;
    HolidayFeatureWinScreenWidgets m_widgets;
};

} // namespace modules::holidays
