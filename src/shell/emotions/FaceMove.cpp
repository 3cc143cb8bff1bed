#include "shell/emotions/FaceMove.h"

#include "engine/Type.h"

namespace shell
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
        const engine::Vector3 scale{drawn.Scale().X * m_scale.X, drawn.Scale().Y * m_scale.Y, 1};
        sequence.Insert(m_at, Tween::Scale(part, scale, m_length, m_ease));
    }
    if (!m_successor) return;

    m_successor->SetActive(false);
    sequence.Call(m_at + m_length, [this] { MakeRoom(); });
}

void FaceMove::MakeRoom() const
{
    for (const auto& part : m_parts)
        part->SetActive(false);
    m_successor->SetActive(true);
}

void FaceAnimator::PlayAnimation(std::function<void()> onAnimationComplete)
{
    const engine::Sequence sequence(*this);
    for (const FaceMove* move : Owner().FindAll<FaceMove>())
        move->AddTo(sequence);
    sequence.Call(m_length, std::move(onAnimationComplete)).Eased(m_ease);
}

} // namespace shell

template struct engine::Registered<shell::FaceMove>;
template struct engine::Registered<shell::FaceAnimator>;
