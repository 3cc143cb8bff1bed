#pragma once

#include "engine/Object.h"
#include "engine/ObjectRef.h"

namespace modules::liveops
{

/// A piece of the map, as wide as the screen. The map stacks them from below.
class MapElementWithBackground : public engine::Component
{
public:
    static void Describe(auto& type) { type.Optional("Behind", &MapElementWithBackground::m_behind); }

    float Height() const { return Place().Size().Y; }
    /// What stands behind the pieces of the whole map; null where that is nothing.
    engine::Object* Behind() const { return m_behind.Get(); }

private:
    engine::ObjectRef<engine::Object> m_behind;
};

} // namespace modules::liveops
