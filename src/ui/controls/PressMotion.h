/*
 * Declares a component that answers pointer events by lowering a set of objects. The depth reached
 * so far is kept between events, so a new motion starts where the last one was broken off.
 */
#pragma once

#include "engine/Tween.h"
#include "engine/input/Pointer.h"

namespace ui
{

/// Lets the face of a button go down onto its lip while it is pressed.
class PressMotion final : public engine::Component,
                          public engine::IPointerDown,
                          public engine::IPointerUp,
                          public engine::IPointerEnter,
                          public engine::IPointerExit
{
public:
    static void Describe(auto& type) { type("Parts", &PressMotion::m_parts); }

    void OnPointerDown(const engine::Pointer&) override;
    void OnPointerUp(const engine::Pointer&) override;
    void OnPointerEnter(const engine::Pointer&) override;
    void OnPointerExit(const engine::Pointer&) override { Move(0); }

protected:
    void OnDisabled() override;

private:
    void Move(float depth);
    void Lower(float depth);

    std::vector<engine::ObjectRef<engine::Object>> m_parts;
    float m_depth = 0;
    // Stays set when the pointer leaves, so that coming back lowers the face again.
    bool m_isPressed = false;
    engine::Tween m_running;
};

} // namespace ui
