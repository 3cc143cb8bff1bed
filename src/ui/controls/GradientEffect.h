#pragma once

#include "engine/Type.h"
#include "engine/canvas/GraphicMesh.h"
#include "themes/components/ThemedComponent.h"

namespace ui
{

/// A colour of a gradient, from 0, its start, to 1. Files write "0.5 surface" or "0.5 #FFF3DF".
struct VellGradientPoint
{
    float Position = 0;
    engine::Colour Color;
    std::string ColorKey; ///< of the theme; empty for a colour that all themes share
};

void ReadValue(std::string_view text, VellGradientPoint& value, const engine::ValueScope& scope);

/// Paints several colours onto the graphic of its object, in the order of their positions, and follows the
/// theme. With fewer than two, or on an empty rectangle, the graphic stays as it is.
class GradientEffect : public themes::ThemedComponent, public engine::IMeshModifier
{
public:
    static void Describe(auto& type) { type("Points", &GradientEffect::m_points); }

    void SetPoints(std::vector<VellGradientPoint> points);
    void ModifyMesh(engine::GraphicMesh& mesh) final;

protected:
    void OnApply() override;
    virtual void Paint(engine::GraphicMesh& mesh, const engine::Rect& box) const = 0;

    const std::vector<VellGradientPoint>& Points() const { return m_points; }
    /// Between the two points around `near`: colours may change abruptly.
    engine::Colour ColourAt(float position, float near) const;

private:
    std::vector<VellGradientPoint> m_points;
};

/// At any angle: 0 is upwards, 90 to the right. It keeps the shape and the picture of the graphic.
class VellLinearGradient final : public GradientEffect
{
public:
    static void Describe(auto& type)
    {
        GradientEffect::Describe(type);
        type("Angle", &VellLinearGradient::m_angle);
    }

    void SetAngle(float degrees);

private:
    void Paint(engine::GraphicMesh& mesh, const engine::Rect& box) const override;

    float m_angle = 0;
};

enum class VellGradientType
{
    HorizontalLinear = 0,
    VerticalLinear = 1,
};

/// A plain strip from the first position to the last, in place of the graphic's shape.
class VellGradientMeshEffect final : public GradientEffect
{
public:
    static void Describe(auto& type)
    {
        GradientEffect::Describe(type);
        type("Type", &VellGradientMeshEffect::m_type);
    }

    void SetType(VellGradientType type);

private:
    void Paint(engine::GraphicMesh& mesh, const engine::Rect& box) const override;

    VellGradientType m_type = VellGradientType::HorizontalLinear;
};

/// Rings around the middle, in place of the graphic's shape.
class VellRadialGradientMeshEffect final : public GradientEffect
{
public:
    static void Describe(auto& type)
    {
        GradientEffect::Describe(type);
        type("PointsCount", &VellRadialGradientMeshEffect::m_pointsCount);
    }

    void SetPointsCount(int ofEachRing);

private:
    void Paint(engine::GraphicMesh& mesh, const engine::Rect& box) const override;

    int m_pointsCount = 72; ///< of each ring
};

} // namespace ui
