#include "table/results/WinWindowView.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "table/window/AvatarsContainer.h"

namespace table
{

void WinWindowView::ShowButtons(bool areNewGameAndExitShown)
{
    m_newGameButton->Owner().SetActive(areNewGameAndExitShown);
    m_exitButton->Owner().SetActive(areNewGameAndExitShown);
    m_continueButton->Owner().SetActive(!areNewGameAndExitShown);
}

void WinWindowView::SetTutorialView()
{
    ShowButtons(false);
    m_title->Owner().SetActive(false);
    m_players->SetActive(false);
    m_tutorialText->SetActive(true);
    m_winnerEffect->SetActive(true);
}

void WinWindowView::SetGameView(const game::WinWindowSettings& result)
{
    const bool isMatch = result.IsDefaultGameType;
    ShowButtons(isMatch || !result.IsUserWon);
    m_newGameText->SetKey(isMatch ? "common_new_game" : "common_restart");
    m_exitText->SetKey(isMatch ? "win_screen_main" : "common_event");

    m_title->Owner().SetActive(true);
    m_title->SetKey(!result.IsUserWon ? "win_screen_title_failure"
                    : isMatch         ? "win_screen_title_success"
                                      : "lo_win_screen_title_success");
    m_tutorialText->SetActive(false);
    m_players->SetActive(true);
    m_winnerEffect->SetActive(result.IsUserWon);

    const auto points = [&](int count) { return isMatch ? std::optional(count) : std::nullopt; };
    m_user->Show(AvatarsContainer::PlayerAvatar(), result.IsUserWon, points(result.UserPoints));
    m_opponent->Show(AvatarsContainer::OpponentAvatar(), !result.IsUserWon, points(result.OpponentPoints));
    CreateWidgets(result.Widgets);
}

/// The first one stands where the layout has it, the others below.
void WinWindowView::CreateWidgets(const std::vector<std::string>& templates)
{
    for (const auto& widget : std::exchange(m_widgets, {})) // of the last match
        widget->Owner().Destroy();

    float lowerEdge = 0, overflow = 0;
    for (const std::string& name : templates)
    {
        engine::Object& object = engine::MakeFromTemplate(name, *m_widgetsParent);
        const float height = object.Place().Size().Y;
        if (!m_widgets.empty())
        {
            lowerEdge -= height / 2;
            overflow += height;
        }
        object.Place().SetLocalPosition(engine::Vector2{0, lowerEdge});
        lowerEdge -= height / 2;

        auto* widget = object.Find<ui::AbstractWidgetController>();
        widget->Init();
        m_widgets.emplace_back(widget);
    }
    m_scroll->SetOverflow(overflow * m_widgetsParent->Place().Scale().Y);
}

void WinWindowView::SubscribeWidgets()
{
    for (const auto& widget : m_widgets)
        widget->Subscribe();
}

void WinWindowView::OnUnsubscribe()
{
    for (const auto& widget : m_widgets)
        widget->Unsubscribe();
}

void WinWindowView::OnOrientationChanged(ui::VellScreenOrientation orientation)
{
    for (const auto& widget : m_widgets)
        widget->OnOrientationChanged(orientation);
    AbstractWindowView::OnOrientationChanged(orientation);
}

void WinWindowView::ShowLogic(const ui::Action& onComplete)
{
    for (const auto& widget : m_widgets)
        widget->Show();
    AbstractWindowView::ShowLogic(onComplete);
}

void WinWindowView::HideLogic(const ui::Action& onComplete)
{
    m_winnerEffect->SetActive(false);
    for (const auto& widget : m_widgets)
        widget->Hide();
    AbstractWindowView::HideLogic(onComplete);
}

void WinWindowView::SetGradientColors(engine::Colour top, engine::Colour middle, engine::Colour bottom)
{
    m_topGradient->Color1 = top;
    m_topGradient->Color2 = m_bottomGradient->Color1 = middle;
    m_bottomGradient->Color2 = bottom;
    m_topGradient->ManualUpdate();
    m_bottomGradient->ManualUpdate();
}

} // namespace table

template struct engine::Registered<table::WinWindowView>;
