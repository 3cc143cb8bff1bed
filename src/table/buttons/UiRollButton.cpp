#include "table/buttons/UiRollButton.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "profile/SmallSettings.h"
#include "profile/UserProfileManager.h"

namespace table
{

void UiRollButton::Show(bool isShown)
{
    UiBoardButton::Show(isShown);
    ShowPivots(isShown);
    Enable(isShown);
    if (isShown)
        m_appearance.Show(*m_group, [this] { Appear(); });
    else
    {
        m_appearance.Hide(*m_group);
        m_hand->HideHand();
    }
}

void UiRollButton::Appear()
{
    const auto& profile = core::Need<profile::UserProfileManager>();
    if (!profile.RollButtonSettings.WasTutorialCompleted) m_hand->ShowHand(Owner());
    OnShown.Raise();
}

void UiRollButton::Enable(bool isEnabled)
{
    UiBoardButton::Enable(isEnabled);
    if (Icon()) Icon()->SetColour(IconEnabledColour()); // the dice on it never fade
}

} // namespace table

template struct engine::Registered<table::UiRollButton>;
