#pragma once

#include "bindings/LiveOpsAppStateSender.h"
#include "bindings/LiveOpsUiAdapter.h"
#include "bindings/ModuleNotifications.h"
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
class LiveOpsWrapper
{
public:
    LiveOpsWrapper(core::ILocalizationListener& localization, native_bridge::VellZendesk& zendesk,
        profile::UserProfileManager& profile, native_bridge::IVellAppController& app,
        game::GameModeController& games, native_bridge::IVellAbController& groups,
        shell::INotificationsController& notifications, persistence::IDataProvider& dataProvider,
        shell::DeeplinkManager& links, native_bridge::IVellUtils& utils,
        modules::awards::AwardsManager& awards);

    modules::liveops::LiveOpsController& Controller() { return m_controller; }

private:
    ui::IWindowsManager& m_windows;
    LiveOpsAppStateSender m_app;
    LiveOpsUiAdapter m_ui;
    LiveOpsAwards m_awards;
    modules::liveops::LiveOpsController m_controller;
    ModuleNotifications m_notifications;
};

void BindLiveOps(core::ContextBase& project);

} // namespace bindings
