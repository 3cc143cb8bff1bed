#pragma once

#include "engine/Component.h"
#include "engine/Tinted.h"
#include "engine/canvas/GraphicMesh.h"

namespace ui
{

/// Tints the graphic of its object from one colour to another, at any angle: at 0 from the bottom (the
/// second) to the top (the first).
class UIGradient final : public engine::Component, public engine::IMeshModifier, public engine::IRecoloured
{
public:
    static void Describe(auto& type)
    {
        type("Color1", &UIGradient::Color1);
        type("Color2", &UIGradient::Color2);
        type("Angle", &UIGradient::Angle);
        type("IgnoreRatio", &UIGradient::IgnoreRatio);
    }

    engine::Colour Color1;
    engine::Colour Color2;
    float Angle = 0;
    /// The angle holds in the unit square of the rectangle, not in real units.
    bool IgnoreRatio = true;

    /// After a change of the fields.
    void ManualUpdate();
    void OnRecoloured() override { ManualUpdate(); }
    void ModifyMesh(engine::GraphicMesh& mesh) override;
};

} // namespace ui
