#pragma once

#include "ui/controls/BadgeButton.h"

namespace ui
{

/// Says on its badge whether something is on. A click changes nothing: its owner decides.
class VellToggleButton final : public BadgeButton
{
public:
    static void Describe(auto& type)
    {
        BadgeButton::Describe(type);
        type("Outline", &VellToggleButton::m_outline);
    }

    /// What the badge says.
    std::string On, Off;

    bool State() const { return m_state; }
    void UpdateState(bool isOn, bool isInstant);

protected:
    void SetColours(const Colours& colours) override;

private:
    engine::ObjectRef<engine::Image> m_outline;
    bool m_state = false;
    engine::Tween m_fading;
};

} // namespace ui
