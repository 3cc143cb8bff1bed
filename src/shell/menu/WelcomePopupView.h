#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "profile/TutorialSettings.h"
#include "ui/windows/AbstractWindowView.h"

namespace shell
{

/// One of the answers. Its button lies on the same object.
class WelcomePopupRadioButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Level", &WelcomePopupRadioButton::m_level);
        type("SelectedIcon", &WelcomePopupRadioButton::m_selectedIcon);
        type("UnselectedIcon", &WelcomePopupRadioButton::m_unselectedIcon);
        type("SelectedBorder", &WelcomePopupRadioButton::m_selectedBorder);
    }

    profile::UserExperienceLevel Level() const { return m_level; }
    engine::EventSource<>& Clicked() const { return Owner().Find<engine::Button>()->Clicked; }
    void SetSelected(bool isSelected);

private:
    profile::UserExperienceLevel m_level = profile::UserExperienceLevel::None;
    engine::ObjectRef<engine::Object> m_selectedIcon;
    engine::ObjectRef<engine::Object> m_unselectedIcon;
    engine::ObjectRef<engine::Object> m_selectedBorder;
};

/// How well does the player know the game? There is no way on without an answer.
class WelcomePopupView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Choices", &WelcomePopupView::m_choices);
        type("ContinueButton", &WelcomePopupView::m_continueButton);
    }

    engine::Button& ContinueButton() const { return *m_continueButton; }
    profile::UserExperienceLevel UserExperienceLevel() const { return m_level; }
    void Subscribe(std::function<void(profile::UserExperienceLevel)> onLevelChanged);

protected:
    void OnCreated() override { m_continueButton->SetIsInteractable(false); }
    void OnUnsubscribe() override { m_clicks.clear(); }

private:
    void Select(profile::UserExperienceLevel level);

    std::vector<engine::ObjectRef<WelcomePopupRadioButton>> m_choices;
    engine::ObjectRef<engine::Button> m_continueButton;
    profile::UserExperienceLevel m_level = profile::UserExperienceLevel::None;
    std::function<void(profile::UserExperienceLevel)> m_onLevelChanged;
    engine::Subscriptions m_clicks;
};

} // namespace shell
