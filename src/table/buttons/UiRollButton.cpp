#include "table/buttons/UiRollButton.h"

#include "engine/Type.h"

namespace table
{

void UiRollButton::Show(bool isShown)
{
    UiBoardButton::Show(isShown);
    ShowPivots(isShown);
    Enable(isShown);
    if (isShown)
        m_appearance.Show(*m_group, [this] { OnShown.Raise(); });
    else
        m_appearance.Hide(*m_group);
}

void UiRollButton::Enable(bool isEnabled)
{
    UiBoardButton::Enable(isEnabled);
    if (Icon()) Icon()->SetColour(IconEnabledColour()); // the dice on it never fade
}

} // namespace table

template struct engine::Registered<table::UiRollButton>;
