#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "game/GameModeController.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "table/results/WinWindowPlayerContent.h"
#include "table/results/WinWindowScrollController.h"
#include "ui/controls/UIGradient.h"
#include "ui/kit/AbstractWidgetController.h"
#include "ui/windows/AbstractWindowView.h"

namespace table
{

/// The end of a match, of a live module's level, or of the tutorial.
class WinWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("NewGameButton", &WinWindowView::m_newGameButton);
        type("ExitButton", &WinWindowView::m_exitButton);
        type("ContinueButton", &WinWindowView::m_continueButton);
        type("NewGameText", &WinWindowView::m_newGameText);
        type("ExitText", &WinWindowView::m_exitText);
        type("Title", &WinWindowView::m_title);
        type("TutorialText", &WinWindowView::m_tutorialText);
        type("Players", &WinWindowView::m_players);
        type("User", &WinWindowView::m_user);
        type("Opponent", &WinWindowView::m_opponent);
        type("WinnerEffect", &WinWindowView::m_winnerEffect);
        type("Widgets", &WinWindowView::m_widgetsParent);
        type("Scroll", &WinWindowView::m_scroll);
        type("TopGradient", &WinWindowView::m_topGradient);
        type("BottomGradient", &WinWindowView::m_bottomGradient);
        type("FullerTitle", &WinWindowView::m_fullerTitle);
        type("FullerColumn", &WinWindowView::m_fullerColumn);
        type("FullerWidgets", &WinWindowView::m_fullerWidgets);
        type("FullerUser", &WinWindowView::m_fullerUser);
        type("FullerOpponent", &WinWindowView::m_fullerOpponent);
        type("FullerVersus", &WinWindowView::m_fullerVersus);
        type("Versus", &WinWindowView::m_versus);
    }

    engine::Button& NewGameButton() const { return *m_newGameButton; }
    engine::Button& ExitButton() const { return *m_exitButton; }
    engine::Button& ContinueButton() const { return *m_continueButton; }

    void SetTutorialView();
    void SetGameView(const game::WinWindowSettings& result);
    /// For the levels of live modules, which have colours of their own.
    void SetGradientColors(engine::Colour top, engine::Colour middle, engine::Colour bottom);

    /// Whenever the window can be used again; the view itself ends it.
    void SubscribeWidgets();
    void OnOrientationChanged(ui::VellScreenOrientation orientation) override;

protected:
    void OnUnsubscribe() override;
    void ShowLogic(const ui::Action& onComplete) override;
    void HideLogic(const ui::Action& onComplete) override;

private:
    void CreateWidgets(const std::vector<std::string>& templates);
    void MakeRoomForWidgets();
    void ShowButtons(bool areNewGameAndExitShown);

    engine::ObjectRef<engine::Button> m_newGameButton;
    engine::ObjectRef<engine::Button> m_exitButton;
    engine::ObjectRef<engine::Button> m_continueButton;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_newGameText;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_exitText;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_title;
    engine::ObjectRef<engine::Object> m_tutorialText;
    engine::ObjectRef<engine::Object> m_players;
    engine::ObjectRef<WinWindowPlayerContent> m_user;
    engine::ObjectRef<WinWindowPlayerContent> m_opponent;
    engine::ObjectRef<engine::Object> m_winnerEffect;
    engine::ObjectRef<engine::Object> m_widgetsParent;
    engine::ObjectRef<WinWindowScrollController> m_scroll;
    std::vector<engine::ObjectRef<ui::AbstractWidgetController>> m_widgets;
    // Where all stands when the widgets need more room.
    engine::ObjectRef<engine::Object> m_fullerTitle;
    engine::ObjectRef<engine::Object> m_fullerColumn;
    engine::ObjectRef<engine::Object> m_fullerWidgets;
    engine::ObjectRef<engine::Object> m_fullerUser;
    engine::ObjectRef<engine::Object> m_fullerOpponent;
    engine::ObjectRef<engine::Object> m_fullerVersus;
    engine::ObjectRef<engine::Object> m_versus;
    engine::ObjectRef<ui::UIGradient> m_topGradient;
    engine::ObjectRef<ui::UIGradient> m_bottomGradient;
};

} // namespace table
