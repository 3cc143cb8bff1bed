#pragma once

#include "engine/canvas/Layout.h"

namespace engine
{

enum class FitMode
{
    Unconstrained,
    MinSize,
    PreferredSize,
};

/// Gives its object the size that its own content asks for.
class SizeFitter final : public Component, public ILayoutController, public IChildrenChanged
{
public:
    static void Describe(auto& type)
    {
        type("Width", &SizeFitter::m_width);
        type("Height", &SizeFitter::m_height);
    }

    void SetWidth(FitMode mode);
    void Arrange(Axis axis) override;
    void OnChildrenChanged() override { MarkLayoutDirty(Owner()); }

protected:
    void OnEnabled() override { MarkLayoutDirty(Owner()); }

private:
    FitMode m_width = FitMode::Unconstrained;
    FitMode m_height = FitMode::Unconstrained;
};

enum class AspectMode
{
    WidthControlsHeight,
    HeightControlsWidth,
    FitInParent,
    EnvelopeParent,
};

/// Keeps width and height in one ratio. What is fitted to its parent lies there by its pivot: of a picture
/// that is too high, one near its lower edge shows more of what is below.
class AspectRatioFitter final : public Component, public ILayoutController, public ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Ratio", &AspectRatioFitter::m_ratio);
        type("Mode", &AspectRatioFitter::m_mode);
    }

    void SetRatio(float ratio);
    void Arrange(Axis) override { Fit(); }
    void OnSizeChanged() override { Fit(); }

protected:
    void OnEnabled() override { Fit(); }

private:
    void Fit();

    float m_ratio = 1;
    AspectMode m_mode = AspectMode::FitInParent;
    bool m_isFitting = false;
};

} // namespace engine
