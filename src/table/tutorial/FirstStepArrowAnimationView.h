#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"

namespace table
{

/// An arrow that runs round the board, from the user's last checkers into their home.
class FirstStepArrowAnimationView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Group", &FirstStepArrowAnimationView::m_group);
        type("TopLine", &FirstStepArrowAnimationView::m_topLine);
        type("LeftLine", &FirstStepArrowAnimationView::m_leftLine);
        type("BottomLine", &FirstStepArrowAnimationView::m_bottomLine);
        type("Head", &FirstStepArrowAnimationView::m_head);
        type("LineWidth", &FirstStepArrowAnimationView::m_lineWidth);
    }

    // Seconds.
    /// It turns into the home.
    static constexpr float HomeBoardHighlightTime = 1.35f;
    static constexpr float HideAnimationDuration = 0.2f;

    void PlayAnimation();
    /// It leaves nothing behind.
    void Hide();

private:
    void TurnInto(engine::Object& line, float rotation);

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Object> m_topLine;
    engine::ObjectRef<engine::Object> m_leftLine;
    engine::ObjectRef<engine::Object> m_bottomLine;
    engine::ObjectRef<engine::Object> m_head;
    float m_lineWidth = 2;
    engine::Tween m_moving;
};

} // namespace table
