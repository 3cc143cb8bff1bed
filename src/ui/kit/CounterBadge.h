#pragma once

#include "engine/canvas/Text.h"

namespace ui
{

/// Counts what the player hasn't seen yet. With nothing to count it isn't there.
class CounterBadge final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Counter", &CounterBadge::m_counter); }

    void SetCount(int count);

private:
    engine::ObjectRef<engine::Text> m_counter;
};

} // namespace ui
