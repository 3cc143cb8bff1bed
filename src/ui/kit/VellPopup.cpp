/*
 * Fills a pop-up with one message and wires its answers. The controller keeps a copy of the
 * message: opening stores it, and showing passes its order and texts to the view before the base
 * class goes on. Subscribing takes the button and back-key actions from the same copy, so the
 * message has to be stored first.
 */
#include "ui/kit/VellPopup.h"

#include "engine/Type.h"
#include "engine/canvas/LayoutGroup.h"

namespace ui
{

void VellPopupView::SetTexts(const VellPopupData& data)
{
    m_title->SetKey(data.TitleKey);
    m_text->SetKey(data.TextKey);
    m_button1Text->SetKey(data.Button1Data.ButtonTextKey);
    m_button2->Owner().SetActive(data.Button2Data.has_value());
    if (data.Button2Data) m_button2Text->SetKey(data.Button2Data->ButtonTextKey);
}

void VellPopupView::OnCreated()
{
    // Remembered so that a message without an order can return to it: with 5 here, a message at 20
    // followed by one without gives 5 again.
    if (m_rootCanvas) m_ownOrder = m_rootCanvas->Order();
}

void VellPopupView::SetSorting(std::optional<int> order)
{
    if (m_rootCanvas) m_rootCanvas->SetOrder(order.value_or(m_ownOrder));
}

void VellPopupView::ShowLogic(const Action& onComplete)
{
    if (m_content)
    {
        const engine::Object& card = m_content->Owner();
        const engine::Padding edges = card.Find<engine::LayoutGroup>()->Edges();
        // A parent 400 wide and edges of 20 and 20 leave 360: a preferred width of 360 still fits,
        // 361 switches to the minimum.
        const float room = card.Parent()->Place().Size().X - edges.Left - edges.Right;
        const bool fits = card.Find<engine::LayoutElement>()->PreferredSize(engine::Axis::Horizontal) <= room;
        m_content->SetWidth(fits ? engine::FitMode::PreferredSize : engine::FitMode::MinSize);
    }
    AbstractWindowView::ShowLogic(onComplete);
}

void VellPopupView::OnSubscribe(const Action& onButton1, const Action& onButton2)
{
    const auto listen = [](engine::Button& button, const Action& action)
    {
        // The handler holds its own copy of the action, as the caller may pass a temporary.
        return button.Clicked.Subscribe(
            [action]
            {
                if (action) action();
            });
    };
    m_button1Clicked = listen(*m_button1, onButton1);
    m_button2Clicked = listen(*m_button2, onButton2);
}

void VellPopupView::OnUnsubscribe()
{
    m_button1Clicked = {};
    m_button2Clicked = {};
}

void VellPopupController::Open(const VellPopupData& data)
{
    m_data = data;
    if (IsShown()) ShowData(); // under another pop-up, where an earlier message was
}

void VellPopupController::ShowData()
{
    GetViewAs().SetSorting(m_data.SortingOrder);
    GetViewAs().SetTexts(m_data);
}

void VellPopupController::OnShow(bool playAnimation, Action onComplete)
{
    ShowData();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void VellPopupController::OnSubscribe()
{
    GetViewAs().OnSubscribe(
        m_data.Button1Data.ButtonClick, m_data.Button2Data ? m_data.Button2Data->ButtonClick : Action());
    // A back action that is present but empty counts as given, so the first button's does not step
    // in.
    Manager().SetOnEscape(m_data.OnBack());
}

} // namespace ui

template struct engine::Registered<ui::VellPopupView>;
