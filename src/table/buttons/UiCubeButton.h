#pragma once

#include "engine/canvas/Image.h"
#include "table/buttons/LateAppearance.h"
#include "table/buttons/UiBoardButton.h"

namespace table
{

/// Offers a double. It lies on the bar, and shows what the cube would be worth.
class UiCubeButton : public UiBoardButton, public game::ICubeButton
{
public:
    static void Describe(auto& type)
    {
        UiBoardButton::Describe(type);
        type("Cube", &UiCubeButton::m_cube);
    }

    void Show(bool isShown) override;
    void SetCubeMultiplier(int multiplier) override;

private:
    engine::ObjectRef<engine::Image> m_cube;
};

/// The same beside the roll button, with which it comes.
class UiDoublingScoreButton final : public UiCubeButton
{
public:
    static void Describe(auto& type)
    {
        UiCubeButton::Describe(type);
        type("Group", &UiDoublingScoreButton::m_group);
    }

    void Show(bool isShown) override;

private:
    engine::ObjectRef<engine::CanvasGroup> m_group;
    LateAppearance m_appearance;
};

} // namespace table
