#pragma once

#include "game/GameModeController.h"
#include "game/GameServices.h"
#include "native_bridge/IVellAppController.h"
#include "native_bridge/analytics/VellMontAnalytics.h"
#include "profile/UserExperienceLevel.h"

namespace analytics
{

/// All events that the game itself sends. They tell what the profile has stored at that moment.
class AnalyticsController final : public game::IGameAnalytics
{
public:
    AnalyticsController(profile::UserProfileManager& profile, native_bridge::IVellAppController& app,
        game::GameModeController& gameMode, const profile::ExtendedParams& params);

    // Of windows. For some screens the way that led there is told in place of what the caller says.
    static void SendGScreen(std::string_view screen, std::string_view placement = {});
    static void SendUnlockedDifficultyScreen(int botDifficulty);
    static void SendGScreenAction(std::string_view screen, std::string_view action);

    /// Once a session.
    void SendGStartScreen();

    void SendGGameScreenAction(std::string_view action, const game::GameScreenActionInfo& info) override;
    void SendCubeAction(std::string_view action) override;

    void SendGGameStart();
    void SendGGameContinue();
    void SendGGameQuit();
    void SendGGameFinish(bool isContinued, bool isUserWon);
    void SendGStartLevel();
    void SendGFinishLevel(bool isUserWon);
    /// The numbers of games and matches that are counted by an event of their own.
    void SendSolvedGameNumber();
    void SendEveryNGame();

    /// What introduces an advertisement in the middle of a game.
    void SendGMessage(std::string_view type);

    void SendGSettingsDisplay();
    void SendGSettingsAction(std::string_view action);

    void SendGTutorialDisplay(profile::UserExperienceLevel level);
    /// `action` is "continue" for a step that has ended, "skip" for one that is left.
    void SendGTutorialAction(profile::UserExperienceLevel level, int stepOrder, std::string_view action);
    void SendGTutorialFinish(profile::UserExperienceLevel level);

    void SendGHintAdd(std::string_view hintType) { SendHint("g_hint_add", hintType); }
    void SendGHintUse(std::string_view hintType) { SendHint("g_hint_use", hintType); }

private:
    using Event = native_bridge::VellMontAnalytics;

    void AddTutorial(Event& event, profile::UserExperienceLevel level) const;
    void AddLevel(Event& event, int roundNumber);
    void SendHint(std::string_view event, std::string_view hintType);
    std::string Difficulty() const;
    std::string ContentId() const;
    std::string_view Mode() const;
    std::string_view LevelPlacement() const;
    std::string CheckersState() const;
    int PipsOf(game::OwnerTypes side) const;

    profile::UserProfileManager& m_profile;
    game::GameModeController& m_gameMode;
    const profile::ExtendedParams& m_params;
    bool m_isGStartScreenSent = false;
    engine::Subscription m_sessionChanged;
};

} // namespace analytics
