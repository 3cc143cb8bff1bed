#include "modules/holidays/screen/HolidayField.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"

namespace modules::holidays
{

namespace
{

/// So large that a picture of this size covers the room.
float ScaleToCover(engine::Vector2 room, engine::Vector2 picture)
{
    return std::max(room.X / picture.X, room.Y / picture.Y);
}

} // namespace

void HolidayField::Init(const engine::Sprite& middle, const engine::Sprite& leftSide,
    const engine::Sprite& rightSide, engine::Vector2 landscapeSize)
{
    m_landscapeSize = landscapeSize;
    m_middle->SetSprite(middle);
    for (const auto& [image, sprite] : {std::pair(m_leftSide, leftSide), std::pair(m_rightSide, rightSide)})
    {
        image->SetSprite(sprite);
        image->Owner().SetActive(bool(sprite));
    }
    ConfigureFieldLayout();
}

void HolidayField::ConfigureFieldLayout()
{
    if (!m_middle || !m_middle->Sprite()) return;

    const engine::Vector2 middle = m_middle->Sprite().PixelSize();
    m_scale = ScaleToCover(Place().Size(), core::ScreenUtils::IsTablet() ? m_landscapeSize : middle);
    const float height = m_landscapeSize.Y * m_scale;
    // The sides lie half a pixel of the screen below the middle, or a gap would be seen.
    const auto* scaler = Owner().FindAbove<engine::CanvasScaler>();
    const float overlap = scaler ? 0.5f / core::ScreenUtils::GetScaleForExpandMode(*scaler) : 0;
    const float edge = middle.X * m_scale / 2 - overlap;
    m_middle->Place().SetSize({middle.X * m_scale, height});
    for (const auto& [image, x] : {std::pair(m_leftSide, -edge), std::pair(m_rightSide, edge)})
    {
        if (!image->Sprite()) continue;
        image->Place().SetSize({image->Sprite().PixelSize().X * m_scale, height});
        image->Place().SetAnchoredPosition({x, 0});
    }
}

void HolidayField::SetMaterial(const std::shared_ptr<engine::Material>& material)
{
    for (const auto& image : {m_middle, m_leftSide, m_rightSide})
        image->SetMaterial(material);
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayField>;
