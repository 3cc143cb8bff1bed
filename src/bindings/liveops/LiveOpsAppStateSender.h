#pragma once

#include "game/GameModeController.h"
#include "modules/liveops/LiveOpsAdapters.h"
#include "native_bridge/IVellAppController.h"
#include "profile/GameSettings.h"
#include "profile/SmallSettings.h"
#include "shell/action_sheet/ActionSheetWindowWrapper.h"

namespace bindings
{

/// What live ops know of the player, and how their levels become games.
class LiveOpsAppStateSender final : public modules::liveops::ILiveOpsAppStateSender
{
public:
    /// `windows` are the module's own.
    LiveOpsAppStateSender(ui::IWindowsManager& windows, native_bridge::IVellAppController& app,
        game::GameModeController& games, profile::UserProfileManager& profile);

    bool IsTutorialComplete() const override { return m_profile.GameSettings.IsTutorialCompleted; }
    engine::EventSource<>& TutorialComplete() override { return m_profile.GameSettings.TutorialCompleted; }
    int LevelsComplete() const override { return m_profile.AnalyticsSettings.GameNumberComplete; }
    engine::EventSource<>& NotLiveOpsLevelComplete() override { return m_notLiveOpsLevelComplete; }
    int SessionNumber() const override { return m_app.SessionNumber(); }
    engine::EventSource<>& SessionChanged() override { return m_sessionStarted; }
    engine::DateTime InstallDate() const override;

    bool CanShowReward(modules::liveops::LiveOpsRewardType reward) const override
    {
        return reward == modules::liveops::LiveOpsRewardType::Medal;
    }
    void RequestLevelStart(const modules::liveops::PlayRequestData& request) override;

private:
    void StartGame(bool isContinued);

    ui::IWindowsManager& m_windows;
    native_bridge::IVellAppController& m_app;
    game::GameModeController& m_games;
    profile::UserProfileManager& m_profile;
    shell::ActionSheetWindowWrapper m_actionSheet;
    modules::liveops::PlayRequestData m_request; ///< the last one
    engine::Event<LiveOpsAppStateSender> m_notLiveOpsLevelComplete;
    engine::Event<LiveOpsAppStateSender> m_sessionStarted;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace bindings
