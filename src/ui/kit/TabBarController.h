#pragma once

#include "ui/kit/TabBarButton.h"

namespace ui
{

/// The row of tabs at the foot of a main screen. What a tab opens is up to the window that holds the bar.
class TabBarController final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Content", &TabBarController::m_contentParent);
        type("Buttons", &TabBarController::m_buttonsParent);
        type("Templates", &TabBarController::m_templates);
        type("HeightPhones", &TabBarController::m_heightPhones);
        type("HeightTablets", &TabBarController::m_heightTablets);
        type("TabletMaxButtonWidth", &TabBarController::m_tabletMaxButtonWidth);
    }

    float GetPreferredHeight() const;
    /// The buttons are made anew only when their number changes.
    void SetButtons(const std::vector<TabBarButtonType>& types, TabBarButtonType active);
    void Show();
    void Hide();
    /// A tap on the active tab is told too, but makes no sound.
    void Subscribe(std::function<void(TabBarButtonType)> onClick, Action onPlaySound);
    void Unsubscribe();
    void UpdateLayout();

    void OnSizeChanged() override { UpdateLayout(); }

private:
    void CreateButtons(const std::vector<TabBarButtonType>& types);
    TabBarButton* Find(TabBarButtonType type) const;
    void Activate(TabBarButton* button);
    void OnButtonClick(TabBarButtonType type);
    void UpdateLayoutForTablets(float width);
    void UpdateLayoutForPhones(float width);

    engine::ObjectRef<engine::Object> m_contentParent;
    engine::ObjectRef<engine::Object> m_buttonsParent;
    /// One for each type of tab.
    std::vector<std::string> m_templates;
    float m_heightPhones = 56;
    float m_heightTablets = 50;
    float m_tabletMaxButtonWidth = 200;
    std::vector<engine::ObjectRef<TabBarButton>> m_buttons;
    engine::ObjectRef<TabBarButton> m_actualButton;
    std::function<void(TabBarButtonType)> m_onClick;
    Action m_onPlaySound;
    bool m_isSubscribed = false;
    engine::Subscription m_languageChange;
};

} // namespace ui
