#pragma once

#include "bindings/ModuleNotifications.h"
#include "bindings/liveops/LiveOpsAppStateSender.h"
#include "bindings/liveops/LiveOpsBanner.h"
#include "bindings/liveops/LiveOpsUiAdapter.h"
#include "core/di/ContextBase.h"
#include "modules/liveops/LiveOpsController.h"
#include "native_bridge/IVellUtils.h"
#include "shell/launch/DeeplinkManager.h"

namespace bindings
{

/// Live ops within the game.
class LiveOpsWrapper final : public shell::IMenuBanners,
                             public shell::IPopupProvider,
                             public shell::IMenuLiveOps
{
public:
    LiveOpsWrapper(core::ILocalizationListener& localization, native_bridge::VellZendesk& zendesk,
        profile::UserProfileManager& profile, native_bridge::IVellAppController& app,
        game::GameModeController& games, native_bridge::IVellAbController& groups,
        shell::INotificationsController& notifications, persistence::IDataProvider& dataProvider,
        shell::DeeplinkManager& links, native_bridge::IVellUtils& utils,
        modules::common::IPlayerAwards& awards);

    modules::liveops::LiveOpsController& Controller() { return m_controller; }

    void InitializeBanners(shell::IBannerSlots& slots) override { m_banner.SetSlots(slots); }
    void ShowBanners() override { m_banner.SetShown(true); }
    void HideBanners() override { m_banner.SetShown(false); }
    void SubscribeBanners() override { m_banner.SetSubscribed(true); }
    void UnsubscribeBanners() override { m_banner.SetSubscribed(false); }

    bool TryShowPopUp() override { return m_banner.Popups().ShowPopup(); }
    void Subscribe() override
    {
        m_popupRequested = m_banner.RequestToShowPopup.Subscribe([this] { TryShowPopUp(); });
    }
    void Unsubscribe() override { m_popupRequested.End(); }
    bool TryOpenByDeeplink(const std::string& link) override;

private:
    ui::IWindowsManager& m_windows;
    LiveOpsAppStateSender m_app;
    LiveOpsUiAdapter m_ui;
    modules::liveops::LiveOpsController m_controller;
    LiveOpsBanner m_banner;
    engine::Subscription m_popupRequested;
    ModuleNotifications m_notifications;
};

void BindLiveOps(core::ContextBase& project);

} // namespace bindings
