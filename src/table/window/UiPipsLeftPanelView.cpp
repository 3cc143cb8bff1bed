/*
 * Shows a side's remaining pips as a number and in its label, and raises the panel's event when
 * the optional button is tapped.
 */
#include "table/window/UiPipsLeftPanelView.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace table
{

void UiPipsLeftPanelView::Init(bool isNewOnboardingEnabled)
{
    Label().SetKey(isNewOnboardingEnabled ? "game_screen_pips" : "game_moves_left");
    // A panel without a button is finished here: it has only its label to set.
    if (!m_button) return;

    m_button->Owner().SetActive(isNewOnboardingEnabled);
    m_clicked = m_button->Clicked.Subscribe([this] { OnUserPipsLeftPanelClicked.Raise(); });
}

void UiPipsLeftPanelView::SetPipsLeft(int pipsLeft)
{
    m_pipsLeft->SetText(fmt::to_string(pipsLeft));
    Label().SetAmount(pipsLeft);
}

} // namespace table

template struct engine::Registered<table::UiPipsLeftPanelView>;
