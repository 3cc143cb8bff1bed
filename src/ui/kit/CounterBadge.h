#pragma once

#include "engine/canvas/Text.h"

namespace ui
{

/// Counts what the player hasn't seen yet, and is as wide as the number. With nothing to count it isn't
/// there.
class CounterBadge final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Counter", &CounterBadge::m_counter); }

    void SetCount(int count) { SetText(count > 0 ? std::to_string(count) : ""); }
    void SetText(const std::string& text);

private:
    engine::ObjectRef<engine::Text> m_counter;
};

} // namespace ui
