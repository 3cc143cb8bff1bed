#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Graphic.h"

namespace table
{

/// A hand that shows where to tap, again and again.
class UITutorialStepWithHand final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Pivot", &UITutorialStepWithHand::m_pivot);
        type("Hand", &UITutorialStepWithHand::m_hand);
    }

    /// At a place of the world. Mirrored it comes from the left. Where the screen would cut it off, it comes
    /// from the other side.
    void ShowHand(engine::Vector2 position, bool isMirrored = false);
    void HideHand();

protected:
    void OnCreated() override { HideHand(); }

private:
    engine::ObjectRef<engine::Object> m_pivot;
    engine::ObjectRef<engine::Graphic> m_hand;
    engine::Tween m_running;
};

} // namespace table
