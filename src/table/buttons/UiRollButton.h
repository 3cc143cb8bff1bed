#pragma once

#include "table/buttons/LateAppearance.h"
#include "table/buttons/UiBoardButton.h"
#include "table/window/UITutorialStepWithHand.h"

namespace table
{

/// Throws the dice, where they aren't thrown by themselves. A hand points to it until it was pressed once.
class UiRollButton final : public UiBoardButton
{
public:
    static void Describe(auto& type)
    {
        UiBoardButton::Describe(type);
        type("Group", &UiRollButton::m_group);
        type("Hand", &UiRollButton::m_hand);
    }

    /// It can be seen.
    engine::Event<UiRollButton> OnShown;

    bool IsActive() const { return Owner().IsActive(); }
    void Show(bool isShown) override;
    void Enable(bool isEnabled) override;

private:
    void Appear();

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<UITutorialStepWithHand> m_hand;
    LateAppearance m_appearance;
};

} // namespace table
