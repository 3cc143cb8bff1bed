#pragma once

#include "engine/Component.h"

namespace ui
{

/// Touches on this object also reach the board, unless something else there keeps them.
class NotBlockingInputObject final : public engine::Component
{
public:
    static void Describe(auto& type) { type("IsBlockingInput", &NotBlockingInputObject::IsBlockingInput); }

    bool IsBlockingInput = false;
};

} // namespace ui
