#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Graphic.h"

namespace table
{

/// A hand that shows where to tap, again and again.
class UITutorialStepWithHand final : public engine::Component, public engine::ILateFrame
{
public:
    static void Describe(auto& type)
    {
        type("Pivot", &UITutorialStepWithHand::m_pivot);
        type("Hand", &UITutorialStepWithHand::m_hand);
    }

    /// At a place of this object, which it follows. Mirrored it comes from the left. Where the screen would
    /// cut it off, it comes from the other side.
    void ShowHand(const engine::Object& target, engine::Vector2 place = {}, bool isMirrored = false);
    void HideHand();
    void OnLateFrame() override;

protected:
    void OnCreated() override { HideHand(); }

private:
    struct Target
    {
        engine::ObjectRef<const engine::Object> What;
        engine::Vector2 Place;
        bool IsMirrored = false;
    };

    void PlaceAt(engine::Vector2 position);

    engine::ObjectRef<engine::Object> m_pivot;
    engine::ObjectRef<engine::Graphic> m_hand;
    Target m_target;
    engine::Tween m_running;
};

} // namespace table
