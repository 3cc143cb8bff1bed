#pragma once

#include "engine/Tween.h"
#include "modules/holidays/FieldSettings.h"
#include "modules/holidays/screen/HolidayField.h"

namespace modules::holidays
{

/// A decoration in the picture.
class HolidayItem final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Image", &HolidayItem::m_image); }

    void Init(const HolidayItemSettings& settings, const engine::Sprite& sprite, const HolidayField& field);
    const HolidayItemSettings& Settings() const { return m_settings; }
    bool IsLighting() const { return m_settings.AnimationType == AnimationType::Lighting; }
    engine::Image& Picture() const { return *m_image; }

    /// After the field has changed its size.
    void CalculateSizeDelta();
    void SetAlpha(float alpha);
    void ResetColor() { m_image->SetColour(m_settings.Tint()); }

    /// Objects blink before they stay, light comes slowly.
    engine::Tween GetShowTween();
    engine::Tween GetHideTween();
    /// In the place of something that has gone.
    engine::Tween GetReplaceTween();

private:
    engine::Tween Blink(bool isSeenAtTheEnd);
    engine::Tween FadeSlowly(float alpha);
    engine::Tween FadeTo(float alpha, double seconds);

    engine::ObjectRef<engine::Image> m_image;
    HolidayItemSettings m_settings;
    engine::ObjectRef<const HolidayField> m_field;
};

} // namespace modules::holidays
