#include "table/buttons/UiUndoButton.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "profile/GameSettings.h"
#include "profile/TutorialSettings.h"

namespace table
{

void UiUndoButton::OnCreated()
{
    m_profile = &core::Need<profile::UserProfileManager>();
    m_params = &core::Need<profile::ExtendedParams>();
    m_changes.Listen(m_profile->GameSettings.UndoCountValueChanged, [this](int) { UpdateView(); });
    m_changes.Listen(m_profile->GameSettings.AdsEnabledValueChanged, [this](bool) { UpdateView(); });
    UiBoardButton::OnCreated();
}

bool UiUndoButton::IsCounted() const
{
    return m_params->IsUndoRewardedEnabled() && m_profile->GameSettings.IsAdsEnabled;
}

void UiUndoButton::Show(bool isShown)
{
    UiBoardButton::Show(isShown);
    UpdateView();
}

void UiUndoButton::Enable(bool isEnabled)
{
    UiBoardButton::Enable(isEnabled);
    UpdateView();
}

void UiUndoButton::UpdateView()
{
    const int left = m_profile->GameSettings.UndoCount;
    // The number stays between turns, as autocomplete's does. A first game's lessons have their texts there.
    m_badge->Show(IsCounted() && (IsShown() || !m_profile->TutorialSettings.IsFirstOnboardingRound));
    m_badge->Enable(IsShown() && Interactable());
    m_badge->SetCounts(left, m_params->UndoRewardCount());
    m_rewardedLook->Owner().SetActive(IsCounted() && left < 1);
    m_rewardedLook->SetOpacity(Interactable() ? 1 : 0.45f);
}

} // namespace table

template struct engine::Registered<table::UiUndoButton>;
