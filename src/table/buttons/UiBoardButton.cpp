#include "table/buttons/UiBoardButton.h"

#include "engine/Type.h"
#include "sound/PlaybackController.h"

namespace table
{

void UiBoardButton::OnCreated()
{
    m_button = Owner().Find<engine::Button>();
    Show(false);
}

void UiBoardButton::OnPointerClick(const engine::Pointer&)
{
    if (!Interactable()) return m_disabledClicked.Raise();

    sound::PlaybackController::PlaySound(m_clickSound);
    Click();
}

void UiBoardButton::Show(bool isShown)
{
    Owner().SetActive(isShown);
}

void UiBoardButton::Enable(bool isEnabled)
{
    m_button->SetIsInteractable(isEnabled);
    m_button->UpdateState(true); // with the icon, not after it
    if (m_shadow) m_shadow->Owner().SetActive(isEnabled);
    const engine::Colour colour = isEnabled ? m_iconEnabledColour : m_iconDisabledColour;
    if (m_icon) m_icon->SetColour(colour);
    OnEnableChanged(isEnabled, colour);
}

void UiBoardButton::SetParent(game::OwnerTypes activePlayer)
{
    const auto& pivot = activePlayer == m_userColor ? m_whitePivot : m_blackPivot;
    if (pivot) Owner().SetParent(*pivot, engine::Keep::LocalPlace);
}

void UiBoardButton::ShowPivots(bool areShown)
{
    for (const auto& pivot : {m_whitePivot, m_blackPivot})
        if (pivot) pivot->SetActive(areShown);
}

} // namespace table

template struct engine::Registered<table::UiBoardButton>;
