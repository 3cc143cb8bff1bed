#pragma once

#include "profile/GameSettings.h"
#include "shell/menu/GameOptionsWindowView.h"
#include "shell/menu/MenuServices.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

struct GameOptionsWindowSettings
{
    /// Of the advertisement before the game.
    std::string InterstitialPlacement;
    /// The screen that the choice is reported for.
    std::string ParentScreen;
    /// Without motions it takes the place of another pop-up.
    bool NeedToShowAnimations = true;
};

/// How the next regular game is played. The choice is kept also when the player turns back; a match
/// that is in progress goes when the new one begins.
class GameOptionsWindowController final : public ui::AbstractWindowController<GameOptionsWindowView>,
                                          public ui::IOpen<GameOptionsWindowSettings>
{
public:
    std::string ScreenId() const override { return "game_options_popup"; }
    void Open(const GameOptionsWindowSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnHide(bool playAnimation, ui::Action onComplete) override;

private:
    /// A match to one point has no cube. The player's wish for it comes back with a longer one.
    bool IsCubeEnabledRegular() const { return m_isCubeEnabledRegular && m_targetPointsRegular > 1; }
    void ShowChoice(float seconds);
    void ApplySettings();
    void Close();
    void StartNewGame();

    MenuServices m_services;
    GameOptionsWindowSettings m_settings;
    int m_targetPointsRegular = profile::GameSettings::TargetPointForFirstGame;
    bool m_isCubeEnabledRegular = true;
    engine::Subscription m_pointClicked;
    engine::Subscription m_cubeSwitched;
};

} // namespace shell
