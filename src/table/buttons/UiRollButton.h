#pragma once

#include "table/buttons/LateAppearance.h"
#include "table/buttons/UiBoardButton.h"

namespace table
{

/// Throws the dice, where they aren't thrown by themselves.
class UiRollButton final : public UiBoardButton
{
public:
    static void Describe(auto& type)
    {
        UiBoardButton::Describe(type);
        type("Group", &UiRollButton::m_group);
    }

    /// It can be seen.
    engine::Event<UiRollButton> OnShown;

    bool IsActive() const { return Owner().IsActive(); }
    void Show(bool isShown) override;
    void Enable(bool isEnabled) override;

private:
    engine::ObjectRef<engine::CanvasGroup> m_group;
    LateAppearance m_appearance;
};

} // namespace table
