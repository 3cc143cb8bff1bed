#include "table/window/UiMovesLeftPanelView.h"

#include "engine/Object.h"
#include "engine/Type.h"
#include "localization/components/LocalizedSdfTextField.h"

namespace table
{

void UiMovesLeftPanelView::Init(bool isNewOnboardingEnabled)
{
    Owner().FindBelow<localization::LocalizedSdfTextField>()->SetKey(
        isNewOnboardingEnabled ? "game_screen_pips" : "game_moves_left");
    if (!m_button) return;

    m_button->Owner().SetActive(isNewOnboardingEnabled);
    m_clicked = m_button->Clicked.Subscribe([this] { OnUserMovesLeftPanelClicked.Raise(); });
}

} // namespace table

template struct engine::Registered<table::UiMovesLeftPanelView>;
