#include "table/buttons/UiAutoCompleteRewardedButton.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "table/buttons/BadgeView.h"

namespace table
{

void UiAutoCompleteRewardedButton::OnCreated()
{
    m_profile = &core::Need<profile::UserProfileManager>();
    m_changes.Listen(m_profile->GameSettings.AutoCompleteCountValueChanged, [this](int) { UpdateCounter(); });
    m_changes.Listen(m_profile->GameSettings.AdsEnabledValueChanged, [this](bool) { UpdateCounter(); });
    UiAutocomplete::OnCreated();
}

void UiAutoCompleteRewardedButton::Show(bool isShown)
{
    UpdateCounter();
    UiAutocomplete::Show(isShown);
}

void UiAutoCompleteRewardedButton::OnEnableChanged(bool isEnabled, engine::Colour)
{
    Owner().Find<BadgeView>()->Enable(isEnabled);
    m_sign->SetColour(m_counter->GetColour());
    m_border->Owner().SetActive(isEnabled && IsInProgress());
}

void UiAutoCompleteRewardedButton::UpdateCounter()
{
    const int count = m_profile->GameSettings.AutoCompleteCount;
    const bool isPaid =
        m_profile->LevelSettings.AutocompleteUsed > 0 || !m_profile->GameSettings.IsAdsEnabled;
    const bool isCounterShown = !isPaid && !IsInProgress() && count > 0;
    m_counter->SetText(fmt::to_string(std::clamp(count, 0, 99)));
    m_counter->Owner().SetActive(isCounterShown);
    m_sign->Owner().SetActive(!isCounterShown);
    m_sign->SetSprite(IsInProgress() ? m_pauseSprite : isPaid ? m_infinitySprite : m_videoSprite);
    m_border->Owner().SetActive(IsInProgress());
}

} // namespace table

template struct engine::Registered<table::UiAutoCompleteRewardedButton>;
