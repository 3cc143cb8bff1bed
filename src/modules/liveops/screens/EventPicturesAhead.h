#pragma once

#include "engine/Component.h"
#include "engine/input/Pointer.h"

namespace modules::liveops
{

/// Beside a button that leads to the current event: its pictures are unpacked before the finger is lifted.
class EventPicturesAhead final : public engine::Component, public engine::IPointerDown
{
public:
    static void Describe(auto&) {}

    void OnPointerDown(const engine::Pointer&) override;
};

} // namespace modules::liveops
