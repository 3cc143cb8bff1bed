/*
 * Shows a side's remaining count as a number and in its label, and passes taps on the optional
 * button on as the panel's event.
 */
#include "table/window/UiMovesLeftPanelView.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace table
{

void UiMovesLeftPanelView::Init(bool isNewOnboardingEnabled)
{
    Label().SetKey(isNewOnboardingEnabled ? "game_screen_pips" : "game_moves_left");
    // Without a button the label still has its key, but no tap is reported.
    if (!m_button) return;

    m_button->Owner().SetActive(isNewOnboardingEnabled);
    m_clicked = m_button->Clicked.Subscribe([this] { OnUserMovesLeftPanelClicked.Raise(); });
}

void UiMovesLeftPanelView::SetMovesLeft(int movesLeft)
{
    m_movesLeft->SetText(fmt::to_string(movesLeft));
    Label().SetAmount(movesLeft);
}

} // namespace table

template struct engine::Registered<table::UiMovesLeftPanelView>;
