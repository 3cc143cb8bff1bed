#pragma once

#include "bindings/ModuleNotifications.h"
#include "bindings/liveops/LiveOpsAppStateSender.h"
#include "bindings/liveops/LiveOpsBanner.h"
#include "bindings/liveops/LiveOpsUiAdapter.h"
#include "core/di/ContextBase.h"
#include "modules/awards/AwardsManager.h"
#include "modules/liveops/LiveOpsController.h"
#include "native_bridge/IVellUtils.h"
#include "shell/launch/DeeplinkManager.h"

namespace bindings
{

/// Medals of the map and the postcards.
class LiveOpsAwards final : public modules::liveops::ILiveOpsAwards
{
public:
    explicit LiveOpsAwards(modules::awards::AwardsManager& awards) : m_awards(awards) {}

    void CacheAward(std::uint32_t award) override
    {
        m_awards.CacheSprite(award, modules::awards::AwardResourceType::Thumbnail);
    }
    void ClaimAward(std::uint32_t award) override
    {
        m_awards.ClaimAward({award, modules::awards::AwardType::Event, true});
    }
    void GetAwardSprite(std::uint32_t award, std::function<void(const Picture&)> callback) override
    {
        m_awards.ProvideSprite(award, modules::awards::AwardResourceType::Thumbnail, std::move(callback));
    }

private:
    modules::awards::AwardsManager& m_awards;
};

/// Live ops within the game.
class LiveOpsWrapper final : public shell::IMenuLiveOps
{
public:
    LiveOpsWrapper(core::ILocalizationListener& localization, native_bridge::VellZendesk& zendesk,
        profile::UserProfileManager& profile, native_bridge::IVellAppController& app,
        game::GameModeController& games, native_bridge::IVellAbController& groups,
        shell::INotificationsController& notifications, persistence::IDataProvider& dataProvider,
        shell::DeeplinkManager& links, native_bridge::IVellUtils& utils,
        modules::awards::AwardsManager& awards);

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
    LiveOpsAwards m_awards;
    modules::liveops::LiveOpsController m_controller;
    LiveOpsBanner m_banner;
    engine::Subscription m_popupRequested;
    ModuleNotifications m_notifications;
};

void BindLiveOps(core::ContextBase& project);

} // namespace bindings
