#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"
#include "engine/draw/Fill.h"
#include "engine/draw/Sprite.h"

namespace engine
{

enum class ImageMode
{
    Stretched,
    /// Only the middle is stretched.
    Sliced,
    Tiled,
    /// A part of it: see `Fill`.
    Filled,
};

/// A picture in its object's rectangle, or a plain box where it has none.
class Image final : public Graphic, public ILayoutElement
{
public:
    static void Describe(auto& type)
    {
        Graphic::Describe(type);
        type("Sprite", &Image::m_sprite);
        type("Mode", &Image::m_mode);
        type("KeepsAspect", &Image::m_keepsAspect);
        type("BorderScale", &Image::m_borderScale);
        type("Radius", &Image::m_radius);
        type("Softness", &Image::m_softness);
        type("IsAdditive", &Image::m_isAdditive);
        type("FillWay", &Image::m_fillWay);
        type("FillOrigin", &Image::m_fillOrigin);
        type("FillAmount", &Image::m_fillAmount);
        type("FillsClockwise", &Image::m_fillsClockwise);
    }

    const engine::Sprite& Sprite() const { return m_sprite; }
    void SetSprite(const engine::Sprite& sprite);
    ImageMode Mode() const { return m_mode; }
    void SetMode(ImageMode mode);
    /// Of a filled one, 0 to 1.
    float FillAmount() const { return m_fillAmount; }
    void SetFillAmount(float amount);
    void SetBorderScale(float scale);
    /// As large as the picture itself.
    void SetNativeSize();

    void Draw(GraphicMesh& mesh) override;

    float MinSize(Axis) const override { return 0; }
    float PreferredSize(Axis axis) const override;
    float FlexibleSize(Axis) const override { return -1; }

private:
    Rect Box() const;

    engine::Sprite m_sprite;
    ImageMode m_mode = ImageMode::Stretched;
    bool m_keepsAspect = false;
    float m_borderScale = 1;
    float m_radius = 0;
    float m_softness = 0;
    bool m_isAdditive = false;
    Fill::Kind m_fillWay = Fill::Kind::Radial;
    engine::FillOrigin m_fillOrigin = FillOrigin::Top;
    float m_fillAmount = 1;
    bool m_fillsClockwise = true;
};

} // namespace engine
