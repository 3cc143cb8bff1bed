#pragma once

#include "bindings/ModuleNotifications.h"
#include "bindings/events_core/EventsCoreAdapterLevels.h"
#include "core/di/ContextBase.h"
#include "modules/events_core/banners/ClientEventsBannersController.h"
#include "modules/holidays/HolidayController.h"
#include "native_bridge/IVellUtils.h"
#include "profile/GameSettings.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

/// The timed events within the game. The holiday is the only kind that there is.
class EventsCoreWrapper final : public shell::IMenuBanners,
                                public shell::IPopupProvider,
                                public shell::IMenuEventsCore,
                                modules::events_core::IEventsAdapterUi,
                                modules::events_core::IEventsAdapterTutorial
{
public:
    EventsCoreWrapper(modules::common::IPlayerAwards& awards, game::GameModeController& games,
        profile::UserProfileManager& profile, native_bridge::IVellAppController& app,
        native_bridge::IConfigController& config, native_bridge::IVellAbController& groups,
        native_bridge::IVellUtils& utils, native_bridge::VellZendesk& zendesk, net::VNetwork& network,
        shell::INotificationsController& notifications);

    const modules::events_core::EventsController& Events() const { return m_events; }

    void InitializeBanners(shell::IBannerSlots& slots) override;
    void ShowBanners() override { m_banners->OnShow(); }
    void HideBanners() override { m_banners->OnHide(); }
    void SubscribeBanners() override { m_banners->OnSubscribe(); }
    void UnsubscribeBanners() override { m_banners->OnUnsubscribe(); }

    bool TryShowPopUp() override { return m_events.PublicApi.Ui.TryShowPopup({}); }
    void Subscribe() override;
    void Unsubscribe() override { m_showPopupRequest.End(); }

    bool TryOpenByDeeplink(const std::string& link) override
    {
        return m_events.PublicApi.Events.TryOpenByDeeplink(link);
    }

private:
    ui::IWindowsManager* GetWindowsManager() override;
    void OpenStartScreen() override;
    void ReturnToWinScreen() override;
    bool IsTutorialCompleted() const override { return m_profile.GameSettings.IsTutorialCompleted; }
    engine::EventSource<>& TutorialCompleted() override { return m_profile.GameSettings.TutorialCompleted; }

    void FollowAnyLevels(game::GameModeController& games);
    std::vector<ModuleNotifications::Entry> GetNotifications() const;

    profile::UserProfileManager& m_profile;
    EventsCoreAdapterLevels m_levels;
    modules::holidays::HolidayController m_preparation;
    modules::events_core::EventsController m_events;
    ModuleNotifications m_notifications;
    std::optional<modules::events_core::ClientEventsBannersController> m_banners; ///< of the present menu
    engine::Subscription m_showPopupRequest;
    std::vector<engine::Subscription> m_anyLevels;
};

void BindEventsCore(core::ContextBase& project);
/// The windows of events, and the sheet that asks how a begun level goes on.
std::shared_ptr<ui::UiSceneSettingsBase> EventsCoreSceneSettings();

} // namespace bindings
