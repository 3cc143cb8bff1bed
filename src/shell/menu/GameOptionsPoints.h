#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace shell
{

/// On a button: a number of points that a match can go to.
class GameOptionsPointButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Value", &GameOptionsPointButton::m_value);
        type("Chip", &GameOptionsPointButton::m_chip);
        type("Number", &GameOptionsPointButton::m_number);
    }

    /// With its value.
    engine::Event<GameOptionsPointButton, int> Clicked;

    int Value() const { return m_value; }
    /// The chosen one can't be pressed.
    void SetIsActivated(bool isActivated);

protected:
    void OnCreated() override;

private:
    int m_value = 0;
    engine::ObjectRef<engine::Image> m_chip;
    engine::ObjectRef<engine::Text> m_number;
    engine::Subscription m_clicked;
};

/// A row of them, of which one is chosen.
class GameOptionsPoints final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Points", &GameOptionsPoints::m_points); }

    engine::Event<GameOptionsPoints, int> Clicked;

    /// None of them, if none has this value.
    void ActivatePoint(int value);

protected:
    void OnCreated() override;

private:
    std::vector<engine::ObjectRef<GameOptionsPointButton>> m_points;
    engine::Subscriptions m_clicks;
};

} // namespace shell
