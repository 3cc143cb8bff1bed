#include "modules/events_core/CommonAvatarBadge.h"

#include "engine/Type.h"
#include "ui/controls/VellButtonAnimation.h"

namespace modules::events_core
{

using engine::Tween;

void CommonAvatarBadge::Show(const engine::Sprite& avatar, float progress)
{
    m_avatar->SetSprite(avatar);
    m_ring->SetProgress(progress);
    m_locker->SetActive(progress < 1);
}

void CommonAvatarBadge::DoAnimateClick(std::function<void()> onComplete)
{
    m_motion.Complete();
    m_motion = engine::Sequence(*this)
                   .Append(Tween::Scale(m_root, 1.2f, 0.1, ui::ControlsCurve()))
                   .Call(std::move(onComplete))
                   .Append(Tween::Scale(m_root, 1, 0.2, ui::ControlsCurve()));
}

void CommonAvatarBadge::DoPromoAnimation(int sorting)
{
    m_motion.Complete();
    Owner().SetActive(true);
    m_canvas->SetOverridesSorting(true);
    m_canvas->SetOrder(sorting);
    m_content->SetOpacity(0);

    const engine::Vector2 place = m_root->Place().AnchoredPosition();
    m_root->Place().SetAnchoredPosition({m_root->Place().Size().X, place.Y});
    const auto overshoot = engine::Ease::Bezier(0.01f, 1.48f, 0.47f, 1.35f);
    constexpr double Arrival = 0.5, Appearance = 0.2;
    engine::Sequence motion(*this);
    motion.Append(Tween::MoveAnchored(m_root, place, Arrival, ui::ControlsCurve()));
    motion.Append(Tween::Fade(m_content, 1, Appearance, overshoot));
    for (const engine::ObjectRef<engine::Object>& grown :
        {engine::ObjectRef<engine::Object>(m_avatar->Owner()), m_locker})
    {
        grown->Place().SetScale(0.6f);
        motion.Join(Tween::Scale(grown, 1, Appearance, overshoot));
    }
    m_motion = motion.OnComplete([this] { m_canvas->SetOverridesSorting(false); });
}

} // namespace modules::events_core

template struct engine::Registered<modules::events_core::CommonAvatarBadge>;
