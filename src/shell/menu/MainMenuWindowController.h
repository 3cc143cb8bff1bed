#pragma once

#include "engine/Subscriptions.h"
#include "shell/menu/MainMenuDeeplinkHandler.h"
#include "shell/menu/MainMenuWindowView.h"
#include "shell/menu/MenuServices.h"
#include "shell/menu/PopupsProvidersController.h"
#include "shell/menu/StartNewGameLogic.h"
#include "shell/menu/WelcomeController.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

/// The start screen, from which every game begins. After a game of a live module it leads back to that
/// module's own screen, once a scene.
class MainMenuWindowController final : public ui::AbstractWindowController<MainMenuWindowView>
{
public:
    static constexpr const char* MainMenuScreenId = "main_screen";

    MainMenuWindowController();

    std::string ScreenId() const override { return MainMenuScreenId; }
    bool CanShowPopup() const { return IsSubscribed() && IsShown(); }
    /// When the menu has gone, which it does at once.
    void ShowDailyChallengeCalendar(
        modules::daily_challenge::ShowCalendarPlacement placement, bool resetsSelectedMonth);

protected:
    void OnInit() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void AfterShow() override;
    void OnHide(bool playAnimation, ui::Action onComplete) override;

private:
    void StartNewGame();
    void ContinueGame();
    void ShowAwards();
    bool IsBannersVisible() const;
    engine::Routine GreetOrListen();
    void ReturnToModule();

    MenuServices m_services;
    IMenuAwards* m_awards = core::ProjectContext::GetInstance<IMenuAwards>();
    IMenuDailyChallenge* m_dailyChallenge = core::ProjectContext::GetInstance<IMenuDailyChallenge>();
    /// None where this player sees no banners.
    std::vector<IMenuBanners*> m_banners;
    PopupsProvidersController m_popups;
    MainMenuDeeplinkHandler m_deeplinks;

    WelcomeController m_welcomeController{m_services.Params, m_services.Profile, m_services.GameMode};
    std::unique_ptr<StartNewGameDefaultLogic> m_startNewGameLogic;
    std::function<void()> m_openCalendar;
    bool m_isFirstTimeShown = true;
    engine::Subscription m_unwatchedCountChanged;
    engine::Subscriptions m_subscriptions;
};

} // namespace shell
