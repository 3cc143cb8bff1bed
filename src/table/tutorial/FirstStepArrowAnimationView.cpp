/*
 * Draws an arrow in three strokes: left along the top, down the left side, and right along the
 * bottom. PlayAnimation sizes everything from the parent board, resets the lines to no length and
 * then grows them one after another while the head moves along. TurnInto joins two strokes at a
 * corner. Hide stops this wherever it is, fades the group and destroys the owner.
 */
#include "table/tutorial/FirstStepArrowAnimationView.h"

#include "engine/Type.h"
#include "ui/ControlsCurve.h"

namespace table
{

using engine::Tween;
using engine::Vector2;

namespace
{

constexpr float WayFadeDuration = 0.3f; // seconds
constexpr float EdgeAnimationDuration = 0.4f;

// Shares of the board.
constexpr Vector2 ArrowSize{0.69f, 0.35f};
constexpr float LeftOffset = 0.08f;
/// The lower line ends inside the home board.
constexpr float BottomLineWidthScale = 0.58f;

} // namespace

void FirstStepArrowAnimationView::PlayAnimation()
{
    // On a board of 1000 by 600 the arrow is 690 by 210 and its middle is at X 80. It runs from
    // 425 to -265 at height 105, down to -105, and ends at -265 + 690 * 0.58 = 135.2.
    const Vector2 board = Owner().Parent()->Place().Size();
    const Vector2 size = board * ArrowSize;
    const float middleX = board.X * LeftOffset;
    const float left = middleX - size.X / 2, right = middleX + size.X / 2, top = size.Y / 2;
    const float end = left + size.X * BottomLineWidthScale;

    // The pivot is the end that stays in place, so a line grows away from it: the top line to the
    // left, the left one down, the bottom one to the right.
    const auto begin = [](engine::Object& line, Vector2 start, Vector2 pivot, Vector2 startSize)
    {
        line.Place().SetPivot(pivot);
        line.Place().SetSize(startSize);
        line.Place().SetLocalPosition(start);
    };
    begin(*m_topLine, {right, top}, {1, 0.5f}, {0, m_lineWidth});
    begin(*m_leftLine, {left, top}, {0.5f, 1}, {m_lineWidth, 0});
    begin(*m_bottomLine, {left, -top}, {0, 0.5f}, {0, m_lineWidth});
    m_head->Place().SetLocalPosition(Vector2{right, top});
    m_head->Place().SetRotation(-90); // it is drawn pointing down
    m_group->SetOpacity(0);
    // These two wait until TurnInto shows them, when the head reaches their corner.
    for (const auto& line : {m_leftLine, m_bottomLine})
        line->SetActive(false);

    const auto grow = [](const engine::ObjectRef<engine::Object>& line, Vector2 to)
    { return Tween::Size(line, to, EdgeAnimationDuration, ui::ControlsCurve()); };
    // Each stroke pairs the head's move with its line's growth, with equal duration and curve, so
    // the head stays at the line's end. The fade takes 0.3 s and each stroke 0.4 s, 1.5 s in all.
    m_moving = engine::Sequence(*this)
                   .Append(Tween::Fade(m_group, 1, WayFadeDuration, ui::ControlsCurve()))
                   .Append(Tween::MoveLocalX(m_head, left, EdgeAnimationDuration, ui::ControlsCurve()))
                   .Join(grow(m_topLine, {size.X, m_lineWidth}))
                   .Call([this] { TurnInto(*m_leftLine, 0); })
                   .Append(Tween::MoveLocalY(m_head, -top, EdgeAnimationDuration, ui::ControlsCurve()))
                   .Join(grow(m_leftLine, {m_lineWidth, size.Y}))
                   .Call([this] { TurnInto(*m_bottomLine, 90); })
                   .Append(Tween::MoveLocalX(m_head, end, EdgeAnimationDuration, ui::ControlsCurve()))
                   .Join(grow(m_bottomLine, {end - left, m_lineWidth}));
}

// As the head is drawn pointing down, 0 points it down and 90 to the right.
void FirstStepArrowAnimationView::TurnInto(engine::Object& line, float rotation)
{
    line.SetActive(true);
    m_head->Place().SetRotation(rotation);
}

void FirstStepArrowAnimationView::Hide()
{
    // Stops the strokes first, so that none goes on growing or turning during the fade.
    m_moving.Kill();
    m_moving = Tween::Fade(m_group, 0, HideAnimationDuration, ui::ControlsCurve())
                   .OnComplete([this] { Owner().Destroy(); });
}

} // namespace table

template struct engine::Registered<table::FirstStepArrowAnimationView>;
