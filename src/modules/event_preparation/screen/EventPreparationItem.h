#pragma once

#include "engine/Tween.h"
#include "modules/event_preparation/FieldSettings.h"
#include "modules/event_preparation/screen/EventPreparationField.h"

namespace modules::event_preparation
{

/// A decoration in the picture.
class EventPreparationItem final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Image", &EventPreparationItem::m_image); }

    void Init(const EventPreparationItemSettings& settings, const engine::Sprite& sprite,
        const EventPreparationField& field);
    const EventPreparationItemSettings& Settings() const { return m_settings; }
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
    EventPreparationItemSettings m_settings;
    engine::ObjectRef<const EventPreparationField> m_field;
};

} // namespace modules::event_preparation
