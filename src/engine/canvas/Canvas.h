#pragma once

#include "engine/canvas/Sorting.h"

namespace engine
{

/// A layer of the interface: pictures on it take touches, which those on the bare board don't. A canvas
/// inside another may keep that one's order.
class Canvas final : public Sorting
{
public:
    static void Describe(auto& type)
    {
        Sorting::Describe(type);
        type("OverridesSorting", &Canvas::m_overridesSorting);
    }

    bool OverridesSorting() const { return m_overridesSorting; }
    void SetOverridesSorting(bool overrides);

    void JoinPainting(PaintWalk& walk) override;

private:
    bool m_overridesSorting = true;
};

} // namespace engine
