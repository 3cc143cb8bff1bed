#pragma once

#include "engine/canvas/Graphic.h"

#include <memory>

namespace engine
{

class Texture;

/// Shows a whole texture.
class RawImage final : public Graphic
{
public:
    static void Describe(auto& type) { Graphic::Describe(type); }

    const std::shared_ptr<engine::Texture>& Texture() const { return m_texture; }
    void SetTexture(std::shared_ptr<engine::Texture> texture);

    void Draw(GraphicMesh& mesh) override;

private:
    std::shared_ptr<engine::Texture> m_texture;
};

} // namespace engine
