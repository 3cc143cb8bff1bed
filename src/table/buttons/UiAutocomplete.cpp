#include "table/buttons/UiAutocomplete.h"

#include "engine/Type.h"

namespace table
{

void UiAutocomplete::SetIsInProgress(bool isInProgress)
{
    if (m_isInProgress == isInProgress) return;

    m_isInProgress = isInProgress;
    SetVisual(isInProgress);
    m_changed.Raise(isInProgress);
}

void UiAutocompleteButton::OnEnableChanged(bool isEnabled, engine::Colour colour)
{
    m_autocompleteIcon->SetColour(colour);
    m_pauseIcon->SetColour(colour);
    if (m_hiddenWhileDisabled) m_hiddenWhileDisabled->SetOpacity(isEnabled ? 1 : 0);
}

void UiAutocompleteButton::SetVisual(bool isInProgress)
{
    m_autocompleteIcon->Owner().SetActive(!isInProgress);
    m_pauseIcon->Owner().SetActive(isInProgress);
}

} // namespace table

template struct engine::Registered<table::UiAutocompleteButton>;
