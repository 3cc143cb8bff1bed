#include "table/window/UiMovesLeftPanelView.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace table
{

void UiMovesLeftPanelView::Init(bool isNewOnboardingEnabled)
{
    if (!m_button) return;

    m_button->Owner().SetActive(isNewOnboardingEnabled);
    m_clicked = m_button->Clicked.Subscribe([this] { OnUserMovesLeftPanelClicked.Raise(); });
}

} // namespace table

template struct engine::Registered<table::UiMovesLeftPanelView>;
