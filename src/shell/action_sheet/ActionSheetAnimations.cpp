#include "shell/action_sheet/ActionSheetAnimations.h"

#include "engine/Type.h"
#include "engine/canvas/Layout.h"
#include "ui/ControlsCurve.h"

namespace shell
{

using engine::Tween;
using engine::Vector2;

namespace
{

constexpr double AnimationDuration = 0.3; // seconds

} // namespace

void ActionSheetAnimations::PlayShow(ui::Action showLogic, ui::Action onComplete)
{
    Rest();
    showLogic();
    engine::RebuildLayout(Content().Owner());
    PlaceContent();
    m_resting = FindResting();
    Content().Place().SetAnchoredPosition({Content().Place().AnchoredPosition().X, m_resting->HiddenY});
    Content().SetOpacity(HiddenOpacity());
    m_back->SetColour(m_back->GetColour().WithAlpha(0));
    m_running = Move(m_resting->Y, 1, m_resting->BackOpacity)
                    .OnComplete(
                        [this, onComplete = std::move(onComplete)]
                        {
                            m_resting.reset();
                            onComplete();
                        });
}

void ActionSheetAnimations::PlayHide(ui::Action hideLogic, ui::Action onComplete)
{
    m_running.Kill();
    if (!m_resting) m_resting = FindResting();
    m_running = Move(m_resting->HiddenY, HiddenOpacity(), 0)
                    .OnComplete(
                        [this, hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)]
                        {
                            hideLogic();
                            Rest();
                            onComplete();
                        });
}

ActionSheetAnimations::Resting ActionSheetAnimations::FindResting() const
{
    const float y = Content().Place().AnchoredPosition().Y;
    return {m_back->GetColour().A, y, y + HiddenOffset()};
}

engine::Sequence ActionSheetAnimations::Move(float y, float opacity, float backOpacity)
{
    const engine::Sequence motion(*this);
    motion.Append(Tween::MoveAnchoredY(m_content, y, AnimationDuration, ui::ControlsCurve()));
    motion.Join(Tween::Fade(m_content, opacity, AnimationDuration, ui::ControlsCurve()));
    motion.Join(Tween::Fade(m_back, backOpacity, AnimationDuration, ui::ControlsCurve()));
    motion.RealTime();
    return motion;
}

void ActionSheetAnimations::Rest()
{
    m_running.Kill();
    const auto resting = std::exchange(m_resting, std::nullopt);
    if (!resting || !m_back || !m_content) return; // or the whole window goes

    m_back->SetColour(m_back->GetColour().WithAlpha(resting->BackOpacity));
    m_content->SetOpacity(1);
    engine::Placement& place = m_content->Place();
    place.SetAnchoredPosition({place.AnchoredPosition().X, resting->Y});
}

float ActionSheetPhoneAnimations::HiddenOffset() const
{
    constexpr float Shadow = 28;
    const engine::Placement& place = Content().Place();
    const float lowerEdge = Content().Owner().Parent()->Place().OwnRect().Y;
    return lowerEdge - (place.LocalPosition().Y + place.OwnRect().Top()) - Shadow;
}

void ActionSheetTabletAnimations::OnSizeChanged()
{
    m_following.Stop();
    m_following = StartRoutine(Follow());
}

/// The button gets its new place in this frame, perhaps after the sheet.
engine::Routine ActionSheetTabletAnimations::Follow()
{
    co_await engine::NextFrame();
    PlaceContent();
}

void ActionSheetTabletAnimations::PlaceContent()
{
    const engine::Object* target = m_view->TargetRect();
    if (!target) return;

    engine::Placement& place = Content().Place();
    place.SetPosition(target->Place().ToWorld() * target->Place().OwnRect().Centre());

    constexpr float Margin = 8;
    const Vector2 room =
        (Content().Owner().Parent()->Place().Size() - place.Size()) / 2 - Vector2{Margin, Margin};
    const Vector2 wanted = place.AnchoredPosition();
    place.SetAnchoredPosition({std::clamp(wanted.X, -room.X, room.X), std::clamp(wanted.Y, -room.Y, room.Y)});
}

} // namespace shell

template struct engine::Registered<shell::ActionSheetPhoneAnimations>;
template struct engine::Registered<shell::ActionSheetTabletAnimations>;
