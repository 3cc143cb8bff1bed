#include "modules/holidays/screen/HolidayItem.h"

#include "engine/Sequence.h"
#include "engine/Type.h"

namespace modules::holidays
{

namespace
{

constexpr float ItemAppearDuration = 0.4f; // seconds
constexpr float LightingAppearDelay = 1;
constexpr float LightingAppearDuration = 1;

} // namespace

void HolidayItem::Init(
    const HolidayItemSettings& settings, const engine::Sprite& sprite, const HolidayField& field)
{
    m_settings = settings;
    m_field = field;
    Owner().SetName(settings.Id);
    m_image->SetSprite(sprite);
    ResetColor();
    CalculateSizeDelta();
}

void HolidayItem::CalculateSizeDelta()
{
    const float scale = m_field->BgScaleFactor();
    engine::Placement& place = Place();
    switch (m_settings.SizeType)
    {
    case SizeType::Original:
        place.SetAnchors({0, 0});
        place.SetPivot({0, 0});
        place.SetSize(m_image->Sprite() ? m_image->Sprite().PixelSize() * scale : engine::Vector2());
        return place.SetAnchoredPosition(engine::Vector2(m_settings.Position) * scale);
    case SizeType::FullField:
        return place.Stretch();
    case SizeType::FullFieldLandscape:
        return place.SetSize(m_field->LandscapeSize() * scale);
    case SizeType::FullScreen:
        return place.SetSize(m_field->Place().Size());
    }
}

void HolidayItem::SetAlpha(float alpha)
{
    m_image->SetColour(m_image->GetColour().WithAlpha(alpha));
}

engine::Tween HolidayItem::FadeTo(float alpha, double seconds)
{
    return engine::Tween::Fade(m_image, alpha, seconds, engine::Ease::OutSine);
}

engine::Tween HolidayItem::Blink(bool isSeenAtTheEnd)
{
    constexpr int Fades = 5;
    const float alpha = m_settings.Tint().A;
    const engine::Sequence blinking(*this);
    for (int left = Fades - 1; left >= 0; --left)
        blinking.Append(FadeTo((left % 2 == 0) == isSeenAtTheEnd ? alpha : 0, ItemAppearDuration));
    return blinking;
}

engine::Tween HolidayItem::FadeSlowly(float alpha)
{
    return FadeTo(alpha, LightingAppearDuration).After(LightingAppearDelay);
}

engine::Tween HolidayItem::GetShowTween()
{
    SetAlpha(0);
    return IsLighting() ? FadeSlowly(m_settings.Tint().A) : Blink(true);
}

engine::Tween HolidayItem::GetHideTween()
{
    ResetColor();
    return IsLighting() ? FadeSlowly(0) : Blink(false);
}

engine::Tween HolidayItem::GetReplaceTween()
{
    SetAlpha(0);
    return IsLighting() ? FadeSlowly(m_settings.Tint().A) : FadeTo(m_settings.Tint().A, ItemAppearDuration);
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayItem>;
