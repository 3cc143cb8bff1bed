#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/draw/Texture.h"

#include <memory>

namespace engine
{

/// Shows a whole texture, or a part of it.
class RawImage final : public Graphic
{
public:
    static void Describe(auto& type) { Graphic::Describe(type); }

    const std::shared_ptr<engine::Texture>& Texture() const { return m_texture; }
    void SetTexture(std::shared_ptr<engine::Texture> texture);
    /// Shares of the texture, from its upper left corner.
    void SetPart(const Rect& part);

    void Draw(GraphicMesh& mesh) override;

private:
    std::shared_ptr<engine::Texture> m_texture;
    Rect m_part{0, 0, 1, 1};
};

} // namespace engine
