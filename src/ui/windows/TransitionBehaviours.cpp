#include "ui/windows/TransitionBehaviours.h"

#include "core/ScreenUtils.h"
#include "engine/Sequence.h"
#include "engine/Type.h"
#include "ui/ControlsCurve.h"

namespace ui
{

namespace
{

using engine::Tween;

void CheckFade(VellTransitionType type)
{
    if (type != VellTransitionType::Forward && type != VellTransitionType::Back)
        throw std::out_of_range("type");
}

/// Fades a layer in or out; when it is over, the layer has its resting opacity again, and goes off if it is
/// told.
void FadeLayer(engine::Graphic& layer, VellTransitionType type, float duration, const engine::Ease& curve,
    bool staysAfterForward)
{
    CheckFade(type);
    // A fade that still runs has the resting opacity from its beginning.
    Tween::CompleteMoving(layer);
    const float resting = layer.GetColour().A;
    const bool isForward = type == VellTransitionType::Forward;
    layer.Owner().SetActive(true);
    if (isForward) layer.SetColour(layer.GetColour().WithAlpha(0));
    Tween::Fade(engine::ObjectRef<engine::ITinted>(&layer), isForward ? resting : 0, duration, curve)
        .RealTime()
        .OnComplete(
            [&layer, resting, isOff = !isForward || !staysAfterForward]
            {
                layer.SetColour(layer.GetColour().WithAlpha(resting));
                if (isOff) layer.Owner().SetActive(false);
            });
}

Tween FadeGroup(
    engine::CanvasGroup& group, VellTransitionType type, float duration, const engine::Ease& curve)
{
    CheckFade(type);
    const bool isForward = type == VellTransitionType::Forward;
    group.SetOpacity(isForward ? 0 : 1);
    return Tween::Fade(engine::ObjectRef<engine::IOpacity>(&group), isForward ? 1 : 0, duration, curve)
        .RealTime();
}

} // namespace

void TransitionWindowBehaviour::PlayContentBlackoutFade(
    VellTransitionType type, float duration, const engine::Ease& curve)
{
    if (m_contentBlackout) FadeLayer(*m_contentBlackout, type, duration, curve, false);
}

void TransitionWindowBehaviour::DisableBlackout()
{
    if (m_contentBlackout) m_contentBlackout->Owner().SetActive(false);
}

void ModalWindowBehaviour::PlayBackgroundFade(
    VellTransitionType type, float duration, const engine::Ease& curve)
{
    if (m_background) FadeLayer(*m_background, type, duration, curve, core::ScreenUtils::IsTablet());
}

void ModalWindowBehaviour::DisableBackground()
{
    if (m_background) m_background->Owner().SetActive(false);
}

void ModalWindowBehaviour::EnableBackground()
{
    if (m_background) m_background->Owner().SetActive(true);
}

void ModalWindowBehaviour::PlayModalFullBlackout(
    VellTransitionType type, float duration, const engine::Ease& curve)
{
    if (m_modalFullBlackout) FadeGroup(*m_modalFullBlackout, type, duration, curve);
}

void ModalWindowBehaviour::PlayModalContentBlackout(
    VellTransitionType type, float duration, const engine::Ease& curve)
{
    if (!m_modalContentBlackout) return;
    FadeGroup(*m_modalContentBlackout, type, duration, curve)
        .OnComplete([group = m_modalContentBlackout] { group->SetOpacity(0); });
}

void ModalWindowBehaviour::SetMask(bool isOn)
{
    if (m_mask) m_mask->SetEnabled(isOn);
}

void ModalWindowBehaviour::StepBack(ModalWindowBehaviour& above)
{
    using Modal = ModalWindowTransition;
    above.m_below = *this;
    if (!m_contentRect) return;

    engine::Object& sheet = *m_contentRect;
    const float height = sheet.Place().Size().Y;
    const float up = Modal::Offset / Modal::ScaleFactor + (height - Modal::ScaleFactor * height) / 2;
    const float y = sheet.Place().AnchoredPosition().Y + up;
    const auto dim = [this]
    {
        PlayModalFullBlackout(
            VellTransitionType::Forward, Modal::NavigationBarColorChangedDuration, ControlsCurve());
    };
    m_step.Kill();
    m_step = engine::Sequence(*this)
                 .Join(Tween::Scale(sheet, Modal::ScaleFactor, Modal::AnimationDuration, ControlsCurve()))
                 .Join(Tween::MoveAnchoredY(sheet, y, Modal::AnimationDuration, ControlsCurve()))
                 .Call(Modal::NavigationBarColorChangedDelay, dim)
                 .RealTime();
}

void ModalWindowBehaviour::ComeForward()
{
    using Modal = ModalWindowTransition;
    m_step.Kill();
    PlayModalFullBlackout(
        VellTransitionType::Back, Modal::NavigationBarColorChangedDuration, ControlsCurve());
    if (!m_contentRect) return;

    engine::Object& sheet = *m_contentRect;
    m_step = engine::Sequence(*this)
                 .Join(Tween::Scale(sheet, 1, Modal::AnimationDuration, ControlsCurve()))
                 .Join(Tween::MoveAnchoredY(sheet, 0, Modal::AnimationDuration, ControlsCurve()))
                 .RealTime();
}

void ModalWindowBehaviour::StandInFront()
{
    m_step.Kill();
    if (m_contentRect)
    {
        m_contentRect->Place().SetScale(1);
        m_contentRect->Place().SetAnchoredPosition({});
    }
    if (!m_modalFullBlackout) return;

    Tween::KillMoving(*m_modalFullBlackout);
    m_modalFullBlackout->SetOpacity(0);
}

void ModalWindowBehaviour::OnDisabled()
{
    StandInFront();
    if (m_modalContentBlackout) m_modalContentBlackout->SetOpacity(0);
    if (const auto below = std::exchange(m_below, nullptr)) below->StandInFront();
}

} // namespace ui

template struct engine::Registered<ui::TransitionWindowBehaviour>;
template struct engine::Registered<ui::ModalWindowBehaviour>;
