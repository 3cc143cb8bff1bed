#pragma once

#include "bindings/daily_challenge/DailyChallengeGameData.h"
#include "game/GameModeController.h"
#include "modules/daily_challenge/IDailyChallengeAppStateSender.h"
#include "native_bridge/VellZendesk.h"
#include "shell/action_sheet/ActionSheetWindowWrapper.h"

namespace bindings
{

/// Plays the daily challenge's levels as games, and tells the module how they go.
class DailyChallengeAppStateSender final : public modules::daily_challenge::IDailyChallengeAppStateSender
{
public:
    using PlayClickSource = modules::daily_challenge::PlayClickSource;
    using PopupReason = modules::daily_challenge::PopupReason;
    template <class... Args>
    using OwnEvent = engine::Event<DailyChallengeAppStateSender, Args...>;

    /// `windows` are the module's own.
    DailyChallengeAppStateSender(ui::IWindowsManager& windows, const native_bridge::IVellAppController& app,
        game::GameModeController& games, profile::UserProfileManager& profile,
        native_bridge::VellZendesk& zendesk);

    // Called by the level that is played.
    void OnLevelStarted(engine::DateTime day, float progress);
    void OnLevelProgressChanged(engine::DateTime day, float progress);
    void OnLevelCompleted(engine::DateTime day, float progress);
    void OnLevelFailed(engine::DateTime day, float progress);
    /// Where the player left it: it leads back there when it was begun there.
    bool ReturnToCalendar();
    /// The window that ends it, which shows these widgets below the result.
    bool OpenResult(engine::DateTime day, float progress, const std::vector<std::string>& widgets);

    engine::EventSource<engine::DateTime, float, PlayClickSource>& LevelStarted() override
    {
        return m_levelStarted;
    }
    engine::EventSource<engine::DateTime, float>& LevelProgressChanged() override
    {
        return m_levelProgressChanged;
    }
    engine::EventSource<engine::DateTime, float>& LevelComplete() override { return m_levelComplete; }
    engine::EventSource<engine::DateTime, float>& LevelFailed() override { return m_levelFailed; }
    engine::EventSource<bool>& AppPopupStateChanged() override { return m_appPopupStateChanged; }
    engine::EventSource<>& CloseDailyUI() override { return m_closeDailyUI; }

    int SessionNumber() const override { return m_app.SessionNumber(); }
    std::string LevelId() const override;

    void RequestLevelStart(engine::DateTime day, float progress, PlayClickSource source) override;
    void RequestLevelStartError(PopupReason reason, ui::IWindowsManager& windows) override;

    std::vector<ui::TabBarButtonType> GetTabBarButtons() const override;
    void OnTabBarClick(ui::TabBarButtonType tab) override;
    void OnBackEscape() override;
    void CloseProjectUI() override;

    void ShowLoadingScreen(ui::Action onClosed) override;
    void CloseLoadingScreen() override;

private:
    void StartGame(bool isContinued);

    ui::IWindowsManager& m_windows;
    const native_bridge::IVellAppController& m_app;
    game::GameModeController& m_games;
    profile::UserProfileManager& m_profile;
    native_bridge::VellZendesk& m_zendesk;
    shell::ActionSheetWindowWrapper m_actionSheet;
    std::shared_ptr<DailyChallengeGameData> m_gameData;          ///< of the last request
    PlayClickSource m_playClickSource = PlayClickSource::banner; ///< of it, too

    OwnEvent<engine::DateTime, float, PlayClickSource> m_levelStarted;
    OwnEvent<engine::DateTime, float> m_levelProgressChanged, m_levelComplete, m_levelFailed;
    OwnEvent<bool> m_appPopupStateChanged;
    OwnEvent<> m_closeDailyUI;
    engine::Subscription m_popupClosed;
};

} // namespace bindings
