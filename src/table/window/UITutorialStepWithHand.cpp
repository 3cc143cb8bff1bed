/*
 * Points a tapping hand at a place on an object and keeps it there as the object moves. ShowHand
 * stores the target and starts an endless sequence, OnLateFrame compares positions each frame, and
 * PlaceAt moves the pivot and picks the side the hand comes from. HideHand clears all of this, and
 * ShowHand calls it first so that every round starts from the same look.
 */
#include "table/window/UITutorialStepWithHand.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"

namespace table
{

namespace
{

constexpr float StartScale = 0.16f;
constexpr float TapScale = 0.8f;
constexpr float StepDuration = 0.4f; // seconds: the pause, each fade, and each half of a tap

} // namespace

void UITutorialStepWithHand::ShowHand(const engine::Object& target, engine::Vector2 place, bool isMirrored)
{
    HideHand();
    m_target = {target, place, isMirrored};
    PlaceAt(target.Place().ToWorld() * place);

    using engine::Tween;
    const engine::ObjectRef<engine::ITinted> picture(m_hand);
    // One round lasts 2 s: 0.4 pause, 0.4 fading in, 0.8 for the tap down and back, 0.4 fading
    // out.
    m_running = engine::Sequence(*this)
                    .Interval(StepDuration)
                    .Append(Tween::Fade(picture, 1, StepDuration))
                    .Join(Tween::Scale(m_hand, 1, StepDuration))
                    .Append(Tween::Scale(m_hand, TapScale, StepDuration, engine::Ease::InOutQuad)
                                .Loops(2, engine::Loop::Yoyo))
                    .Append(Tween::Fade(picture, 0, StepDuration))
                    .Join(Tween::Scale(m_hand, StartScale, StepDuration))
                    .Loops(Tween::Endless);
}

void UITutorialStepWithHand::OnLateFrame()
{
    if (!m_target.What) return;

    const engine::Vector2 position = m_target.What->Place().ToWorld() * m_target.Place;
    if (position != m_pivot->Place().Position().XY()) PlaceAt(position);
}

void UITutorialStepWithHand::PlaceAt(engine::Vector2 position)
{
    m_pivot->Place().SetPosition(position);
    // The pivot may still be mirrored from last time. Back at 1, the reach below is measured
    // unmirrored, and the sign is chosen afterwards.
    m_pivot->Place().SetScale(1);
    const engine::Placement& hand = m_hand->Place();
    const float reach = m_pivot->Place().ToWorld().Turn({hand.Size().X * (1 - hand.Pivot().X), 0}).X;
    const float edge = GetHost().State<engine::Screen>().WorldSize().X / 2;
    // With an edge of 180 and a reach of 40, a hand at 166 would end at 206, so it is turned and
    // ends at 126.
    const bool isCutOff = std::abs(position.X + (m_target.IsMirrored ? -reach : reach)) > edge;
    // Either reason alone mirrors the hand; both together cancel out.
    m_pivot->Place().SetScale({m_target.IsMirrored != isCutOff ? -1.f : 1.f, 1, 1});
}

void UITutorialStepWithHand::HideHand()
{
    // Without a target OnLateFrame does nothing.
    m_target = {};
    m_running.Kill();
    m_hand->SetColour(m_hand->GetColour().WithAlpha(0));
    m_hand->Place().SetScale(StartScale);
}

} // namespace table

template struct engine::Registered<table::UITutorialStepWithHand>;
