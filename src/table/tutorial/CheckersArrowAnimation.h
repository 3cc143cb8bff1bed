#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace table
{

/// The way of a checker: up over the others, along a line with a dot for each point that is passed, and down
/// to its target. Places are those of the board on which it lies.
class CheckersArrowAnimation final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Arrow", &CheckersArrowAnimation::m_arrow);
        type("Bridge", &CheckersArrowAnimation::m_bridge);
        type("SourceLeg", &CheckersArrowAnimation::m_sourceLeg);
        type("TargetLeg", &CheckersArrowAnimation::m_targetLeg);
        type("Head", &CheckersArrowAnimation::m_head);
        type("Indicators", &CheckersArrowAnimation::m_indicators);
        type("Dot", &CheckersArrowAnimation::m_dot);
        type("Counter", &CheckersArrowAnimation::m_counter);
        type("CounterText", &CheckersArrowAnimation::m_counterText);
        type("CheckerOffset", &CheckersArrowAnimation::m_checkerOffset);
        type("Height", &CheckersArrowAnimation::m_height);
    }

    void Show(engine::Vector2 from, engine::Vector2 to, const std::vector<engine::Vector2>& passed);
    void Hide();

protected:
    void OnCreated() override;

private:
    void PlaceArrow(engine::Vector2 from, engine::Vector2 to);
    void PlaceDots(const std::vector<engine::Vector2>& passed, float scale);

    engine::ObjectRef<engine::CanvasGroup> m_arrow;
    engine::ObjectRef<engine::Object> m_bridge;
    engine::ObjectRef<engine::Object> m_sourceLeg;
    engine::ObjectRef<engine::Object> m_targetLeg;
    engine::ObjectRef<engine::Object> m_head;
    engine::ObjectRef<engine::CanvasGroup> m_indicators;
    engine::ObjectRef<engine::Object> m_dot; ///< the others are copies
    engine::ObjectRef<engine::Object> m_counter;
    engine::ObjectRef<engine::Text> m_counterText;
    /// From a checker's middle to the end of the arrow.
    float m_checkerOffset = 23;
    /// From there to the line.
    float m_height = 51;
    float m_lineY = 0;
    std::vector<engine::Object*> m_dots;
    engine::Tween m_moving;
};

} // namespace table
