#pragma once

#include "engine/Component.h"

namespace ui
{

/// Turns its object all the time, also while the game's time stands still.
class ImageRotate final : public engine::Component, public engine::IEveryFrame
{
public:
    static void Describe(auto& type) { type("Speed", &ImageRotate::m_speed); }

    void OnFrame() override;

private:
    float m_speed = 0; // degrees a second
};

} // namespace ui
