#pragma once

#include "engine/Component.h"

namespace engine
{

/// Gives all that is drawn on this object and below it an order number: higher ones lie on top. The nearest
/// one above decides.
class Sorting : public Component
{
public:
    static void Describe(auto& type) { type("Order", &Sorting::m_order); }

    int Order() const { return m_order; }
    void SetOrder(int order);

    void JoinPainting(PaintWalk& walk) override;

private:
    int m_order = 0;
};

} // namespace engine
