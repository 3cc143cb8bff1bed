/*
 * Shows one text at a time in a box and keeps further ones in a queue. A request made while a text
 * is up is queued and makes that text fade out; OnHidden then tells its callback, clears m_shown
 * and brings up the front of the queue. m_shown stays set until the fade-out is over, which is
 * what sends requests made during it to the queue.
 */
#include "table/hints/PopoverController.h"

#include "engine/Type.h"
#include "ui/ControlsCurve.h"

namespace table
{

using engine::Tween;

namespace
{

// Seconds.
constexpr float ShowAnimationDuration = 0.4f;
constexpr float HideAnimationDuration = 0.2f;

constexpr float BoxHideYOffset = -12;

const engine::Ease RiseCurve = engine::Ease::Bezier(0.23, 1.56, 0.57, 1.24);

} // namespace

void PopoverController::OnCreated()
{
    // Read before any animation moves the box, as both animations are reckoned from here: a text
    // starts 12 units lower and rises to this height, and sinks by the same 12 when it goes.
    m_restingY = m_box->Place().AnchoredPosition().Y;
    m_textSize = m_text->Owner().Find<engine::Text>()->FontSize();
    m_box->Owner().SetActive(false);
}

void PopoverController::ShowWithButton(const std::string& textKey, const std::string& buttonTextKey,
    std::function<void()> onButtonClick, std::function<void()> onClose)
{
    Show({textKey, buttonTextKey, std::move(onButtonClick), std::move(onClose)});
}

void PopoverController::ShowWithoutButton(const std::string& textKey, std::function<void()> onClose)
{
    Show({.TextKey = textKey, .OnClose = std::move(onClose)});
}

void PopoverController::Show(Content content)
{
    if (!IsShown()) return ShowNow(std::move(content));

    // The last of several requests doesn't replace the earlier ones. With A up, asking for B and C
    // hides A and shows B; C waits until B is hidden in its turn.
    m_waiting.push_back(std::move(content));
    Hide();
}

void PopoverController::ShowNow(Content content)
{
    m_shown = std::move(content);
    m_text->SetKey(m_shown->TextKey);
    SetTextSize(m_textSize);
    const bool hasButton = !m_shown->ButtonTextKey.empty();
    m_button->Owner().SetActive(hasButton);
    m_clicked = {};
    if (hasButton)
    {
        m_buttonText->SetKey(m_shown->ButtonTextKey);
        m_clicked = m_button->Clicked.Subscribe(
            [this]
            {
                // Ended first, so that another click during the callback or the fade does nothing.
                // If the callback has already asked for another text, the Hide below finds the box
                // going and returns.
                m_clicked.End();
                const auto onButtonClick = m_shown->OnButtonClick;
                if (onButtonClick) onButtonClick();
                Hide();
            });
    }

    m_box->Owner().SetActive(true);
    m_box->SetOpacity(0);
    m_box->Place().SetAnchoredPosition({m_box->Place().AnchoredPosition().X, m_restingY + BoxHideYOffset});
    m_moving = engine::Sequence(*this)
                   .Append(Tween::Fade(m_box, 1, ShowAnimationDuration, ui::ControlsCurve()))
                   .Join(Tween::MoveAnchoredY(m_box, m_restingY, ShowAnimationDuration, RiseCurve))
                   .RealTime();
}

void PopoverController::Hide()
{
    // The flag is touched only when something is shown. Were it set with nothing there, no
    // OnHidden would follow to clear it, and the next text could never be hidden.
    if (!IsShown() || std::exchange(m_isHiding, true)) return;

    m_clicked.End();
    m_moving.Kill();
    m_moving = engine::Sequence(*this)
                   .Append(Tween::Fade(m_box, 0, HideAnimationDuration, ui::ControlsCurve()))
                   .Join(Tween::MoveAnchoredY(
                       m_box, m_restingY + BoxHideYOffset, HideAnimationDuration, ui::ControlsCurve()))
                   .RealTime()
                   .OnComplete([this] { OnHidden(); });
}

void PopoverController::OnHidden()
{
    m_box->Owner().SetActive(false);
    const auto onClose = m_shown->OnClose;
    // Runs while m_shown and m_isHiding are still set, so a text asked for by the callback joins
    // the queue and is picked up below.
    if (onClose) onClose();
    m_shown.reset();
    m_isHiding = false;
    if (m_waiting.empty()) return;

    Content next = std::move(m_waiting.front());
    m_waiting.pop_front();
    ShowNow(std::move(next));
}

} // namespace table

template struct engine::Registered<table::PopoverController>;
