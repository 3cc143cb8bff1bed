#pragma once

#include "engine/Object.h"
#include "engine/Tween.h"
#include "engine/canvas/Image.h"

namespace modules::liveops
{

/// The medal that hangs on a level.
class BadgeController final : public engine::Component
{
public:
    void Setup(const engine::Sprite& medal);
    void Hide() { Owner().SetActive(false); }
    /// It rises, shrinks and is gone.
    engine::Tween PlayHide();
};

} // namespace modules::liveops
