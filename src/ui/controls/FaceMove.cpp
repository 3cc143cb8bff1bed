/*
 * Gathers the moves of a face into one sequence. PlayAnimation has each FaceMove that it finds add
 * its tweens at its own time, then adds the completion call and eases the whole. Goals are worked
 * out from where the parts stand when AddTo runs, not when a tween starts.
 */
#include "ui/controls/FaceMove.h"

#include "engine/Type.h"
#include "engine/canvas/Graphic.h"

namespace ui
{

using engine::Tween;

void FaceMove::AddTo(const engine::Sequence& sequence) const
{
    for (const auto& part : m_parts)
    {
        const engine::Placement& drawn = part->Place();
        sequence.Insert(m_at, Tween::MoveAnchored(part, drawn.AnchoredPosition() + m_to, m_length, m_ease));
        sequence.Insert(
            m_at, Tween::Rotate(part, drawn.Rotation() + m_turn, m_length, m_ease, Tween::Turn::AsGiven));
        // Relative to the present scale: 2 with a factor of 0.5 goes to 1. Z always ends at 1.
        const engine::Vector3 scale{drawn.Scale().X * m_scale.X, drawn.Scale().Y * m_scale.Y, 1};
        sequence.Insert(m_at, Tween::Scale(part, scale, m_length, m_ease));
        auto* picture = part->Find<engine::Graphic>();
        if (picture && picture->GetColour().A != m_alpha)
            sequence.Insert(m_at, Tween::Fade(engine::ObjectRef<engine::ITinted>(picture), m_alpha,
                                      m_fadeLength.value_or(m_length), m_ease));
    }
    if (!m_successor) return;

    // Hidden until the parts have finished at m_at + m_length, when MakeRoom swaps them for it.
    m_successor->SetActive(false);
    sequence.Call(m_at + m_length, [this] { MakeRoom(); });
}

void FaceMove::MakeRoom() const
{
    for (const auto& part : m_parts)
        part->SetActive(false);
    m_successor->SetActive(true);
}

engine::Sequence FaceAnimator::PlayAnimation(std::function<void()> onAnimationComplete)
{
    const engine::Sequence sequence(*this);
    for (const FaceMove* move : Owner().FindAll<FaceMove>())
        move->AddTo(sequence);
    sequence.Call(m_length, std::move(onAnimationComplete)).Eased(m_ease);
    return sequence;
}

} // namespace ui

template struct engine::Registered<ui::FaceMove>;
template struct engine::Registered<ui::FaceAnimator>;
