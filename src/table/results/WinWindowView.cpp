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
    m_newGameText->SetKey(isMatch ? "common_new_game" : "common_try_again");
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

/// One below the other, in the middle of their room.
void WinWindowView::CreateWidgets(const std::vector<std::string>& templates)
{
    for (const auto& widget : std::exchange(m_widgets, {})) // of the last match
        widget->Owner().Destroy();

    constexpr float Gap = 12;
    float height = -Gap;
    for (const std::string& name : templates)
    {
        engine::Object& object = engine::MakeFromTemplate(name, *m_widgetsParent);
        auto* widget = object.Find<ui::AbstractWidgetController>();
        widget->Init(); // may change its height
        m_widgets.emplace_back(widget);
        height += object.Place().Size().Y + Gap;
    }
    const float more = m_user->FreeHeight();
    const bool isFull = height > m_widgetsParent->Place().Size().Y + more;
    if (isFull) MakeRoomForWidgets();
    const float scale = m_widgetsParent->Place().Scale().Y;
    const float room = isFull ? m_fullerWidgets->Place().Size().Y / scale + more : height;
    float upperEdge = (std::min(height, room) + more) / 2;
    for (const auto& widget : m_widgets)
    {
        engine::Placement& place = widget->Owner().Place();
        place.SetLocalPosition(engine::Vector2{0, upperEdge - place.Size().Y / 2});
        upperEdge -= place.Size().Y + Gap;
    }
    m_scroll->SetOverflow(std::max(height - room, 0.f) * scale);
}

/// The title goes up, and the players get smaller.
void WinWindowView::MakeRoomForWidgets()
{
    m_title->Owner().Place().TakeFrom(m_fullerTitle->Place());
    m_scroll->Owner().Place().TakeFrom(m_fullerColumn->Place());
    const auto moveTo = [](engine::Object& group, const engine::Object& part, const engine::Object& place)
    {
        const float scale = place.Place().Size().X / part.Place().Size().X;
        const engine::Vector3 last = group.Place().Scale(); // a sign is turned back in Arabic
        group.Place().SetScale({std::copysign(scale, last.X), scale, last.Z});
        const engine::Vector3 from = part.Place().Position(), to = place.Place().Position();
        const engine::Vector3 now = group.Place().Position();
        group.Place().SetPosition(engine::Vector2{now.X + to.X - from.X, now.Y + to.Y - from.Y});
    };
    moveTo(m_user->Owner(), *m_user->Owner().FindChild("winner")->FindChild("Avatar"), *m_fullerUser);
    moveTo(m_opponent->Owner(), *m_opponent->Owner().FindChild("winner")->FindChild("Avatar"),
        *m_fullerOpponent);
    moveTo(*m_versus, *m_versus, *m_fullerVersus);
    m_widgetsParent->Place().SetScale(m_fullerWidgets->Place().Size().X / m_widgetsParent->Place().Size().X);
    const engine::Vector3 widgets = m_fullerWidgets->Place().Position();
    m_widgetsParent->Place().SetPosition(engine::Vector2{widgets.X, widgets.Y});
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
