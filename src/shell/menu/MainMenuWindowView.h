/*
 * Holds the references to the parts of the start screen and gives the controller access to them.
 * Buttons, banners and tabs are handed out for it to subscribe to, while badges and groups are
 * changed only through the setters. It decides nothing itself: whether there is progress, an
 * awards module or a daily challenge is told from outside.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "shell/menu/banners/BannersController.h"
#include "table/window/UITutorialStepWithHand.h"
#include "ui/kit/CounterBadge.h"
#include "ui/kit/TabBarController.h"
#include "ui/windows/AbstractWindowView.h"

namespace shell
{

class MainMenuWindowView final : public ui::AbstractWindowView
{
public:
    // Ties each field to a name, after those of the base. Nothing else in the class fills the
    // references, so a new one needs its entry here.
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("WithoutProgress", &MainMenuWindowView::m_withoutProgress);
        type("WithProgress", &MainMenuWindowView::m_withProgress);
        type("NewGameButtons", &MainMenuWindowView::m_newGameButtons);
        type("ContinueButton", &MainMenuWindowView::m_continueButton);
        type("SettingsButton", &MainMenuWindowView::m_settingsButton);
        type("MessagesBadge", &MainMenuWindowView::m_messagesBadge);
        type("AwardsButton", &MainMenuWindowView::m_awardsButton);
        type("AwardsBadge", &MainMenuWindowView::m_awardsBadge);
        type("Banners", &MainMenuWindowView::m_banners);
        type("TabBar", &MainMenuWindowView::m_tabBar);
        type("Overlay", &MainMenuWindowView::m_overlay);
        type("TutorialHand", &MainMenuWindowView::m_tutorialHand);
    }

    /// One alone, and one beside the button that goes on.
    const std::vector<engine::ObjectRef<engine::Button>>& NewGameButtons() const { return m_newGameButtons; }
    // Always returned, but active only with progress, so `PointAtGame` checks before it uses it.
    engine::Button& ContinueButton() const { return *m_continueButton; }
    engine::Button& SettingsButton() const { return *m_settingsButton; }
    engine::Button& AwardsButton() const { return *m_awardsButton; }
    BannersController& Banners() const { return *m_banners; }
    ui::TabBarController& TabBar() const { return *m_tabBar; }

    void SetHasProgress(bool hasProgress);
    void SetMessages(int count) { m_messagesBadge->SetCount(count); }
    /// None hides the button, too.
    void SetAwards(std::optional<int> unwatched);
    /// With nothing to switch to it isn't there.
    void SetHasDailyChallenge(bool hasDailyChallenge);
    /// Covers all but the button that leads to a game, and points at it.
    void PointAtGame();

private:
    // This group and the next are exclusive: `SetHasProgress` turns one on and the other off.
    engine::ObjectRef<engine::Object> m_withoutProgress;
    engine::ObjectRef<engine::Object> m_withProgress;
    // More than one, as each group needs its own. The controller gives them all the same handler.
    std::vector<engine::ObjectRef<engine::Button>> m_newGameButtons;
    engine::ObjectRef<engine::Button> m_continueButton;
    engine::ObjectRef<engine::Button> m_settingsButton;
    engine::ObjectRef<ui::CounterBadge> m_messagesBadge;
    engine::ObjectRef<engine::Button> m_awardsButton;
    engine::ObjectRef<ui::CounterBadge> m_awardsBadge;
    engine::ObjectRef<BannersController> m_banners;
    engine::ObjectRef<ui::TabBarController> m_tabBar;
    // Its order is the base for lifting the button in `PointAtGame`.
    engine::ObjectRef<engine::Canvas> m_overlay;
    engine::ObjectRef<table::UITutorialStepWithHand> m_tutorialHand;
};

} // namespace shell
