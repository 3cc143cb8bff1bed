#include "shell/menu/WelcomePopupView.h"

#include "engine/Type.h"

namespace shell
{

void WelcomePopupRadioButton::SetSelected(bool isSelected)
{
    m_selectedIcon->SetActive(isSelected);
    m_selectedBorder->SetActive(isSelected);
    m_unselectedIcon->SetActive(!isSelected);
}

void WelcomePopupView::Subscribe(std::function<void(profile::UserExperienceLevel)> onLevelChanged)
{
    m_onLevelChanged = std::move(onLevelChanged);
    m_clicks.clear();
    for (const auto& choice : m_choices)
        m_clicks.Listen(choice->Clicked(), [this, level = choice->Level()] { Select(level); });
}

void WelcomePopupView::Select(profile::UserExperienceLevel level)
{
    if (level == m_level) return;

    m_level = level;
    m_onLevelChanged(level);
    for (const auto& choice : m_choices)
        choice->SetSelected(choice->Level() == level);
    m_continueButton->SetIsInteractable(true);
}

} // namespace shell

template struct engine::Registered<shell::WelcomePopupRadioButton>;
template struct engine::Registered<shell::WelcomePopupView>;
