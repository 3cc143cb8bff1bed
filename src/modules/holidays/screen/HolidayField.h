#pragma once

#include "engine/canvas/Image.h"

namespace modules::holidays
{

/// The picture of an event. It covers its object: a phone sees the middle alone, a tablet the sides too.
class HolidayField final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Middle", &HolidayField::m_middle);
        type("LeftSide", &HolidayField::m_leftSide);
        type("RightSide", &HolidayField::m_rightSide);
    }

    /// Sides that are empty aren't shown. The landscape size is that of all three, in pixels.
    void Init(const engine::Sprite& middle, const engine::Sprite& leftSide, const engine::Sprite& rightSide,
        engine::Vector2 landscapeSize);

    /// Canvas units for each pixel of the picture.
    float BgScaleFactor() const { return m_scale; }
    engine::Vector2 LandscapeSize() const { return m_landscapeSize; }
    /// Of all three pictures; none is the ordinary one.
    void SetMaterial(const std::shared_ptr<engine::Material>& material);

    void OnSizeChanged() override { ConfigureFieldLayout(); }

private:
    void ConfigureFieldLayout();

    engine::ObjectRef<engine::Image> m_middle;
    engine::ObjectRef<engine::Image> m_leftSide;
    engine::ObjectRef<engine::Image> m_rightSide;
    engine::Vector2 m_landscapeSize;
    float m_scale = 1;
};

} // namespace modules::holidays
