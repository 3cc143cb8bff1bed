#pragma once

#include "engine/canvas/Text.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

/// What a tab leads to.
enum class TabBarButtonType
{
    Empty = 0,
    Main = 1,
    DailyChallenge = 2,
    Statistic = 3,
    CustomButton1 = 4,
    CustomButton2 = 5,
    CustomButton3 = 6,
    Meta = 7,
    Me = 8,
};

/// Beside the button that it drives.
class TabBarButton final : public engine::Component, public engine::IRecoloured
{
public:
    static void Describe(auto& type)
    {
        type("Type", &TabBarButton::m_type);
        type("Icon", &TabBarButton::m_icon);
        type("Text", &TabBarButton::m_text);
        type("Graphics", &TabBarButton::m_graphics);
        type("EnabledColour", &TabBarButton::m_enabledColour);
        type("DisabledColour", &TabBarButton::m_disabledColour);
        type("MinPadding", &TabBarButton::m_minPadding);
        type("SpaceBetweenIconAndText", &TabBarButton::m_spaceBetweenIconAndText);
    }

    TabBarButtonType Type() const { return m_type; }
    engine::Text& Text() const { return *m_text; }
    /// Whether it is the active tab.
    bool State() const { return m_state; }
    void SetState(bool isActive);
    void OnRecoloured() override { SetState(m_state); }

    void OnSubscribe(std::function<void(TabBarButtonType)> onClick);
    void OnUnsubscribe() { m_clicked = {}; }

    /// As high as the bar, from its left edge on.
    void SetPlace(float x, float width);
    /// Icon and text side by side, in the middle; a text that is too long gets what room there is.
    void UpdateLayoutForTablet();

private:
    TabBarButtonType m_type = TabBarButtonType::Empty;
    engine::ObjectRef<engine::Object> m_icon;
    engine::ObjectRef<engine::Text> m_text;
    std::vector<engine::ObjectRef<engine::Graphic>> m_graphics;
    engine::Colour m_enabledColour;
    engine::Colour m_disabledColour;
    float m_minPadding = 8;
    float m_spaceBetweenIconAndText = 8;
    bool m_state = false;
    engine::Subscription m_clicked;
};

} // namespace ui
