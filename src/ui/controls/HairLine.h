#pragma once

#include "engine/Component.h"
#include "engine/canvas/GraphicMesh.h"

namespace ui
{

/// Keeps a flat graphic at least a pixel high, from its lower edge up: a thinner one falls between the pixels
/// of small windows.
class HairLine final : public engine::Component, public engine::IMeshModifier
{
public:
    static void Describe(auto&) {}

    void ModifyMesh(engine::GraphicMesh& mesh) override;
};

} // namespace ui
