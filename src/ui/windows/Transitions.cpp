#include "ui/windows/Transitions.h"

#include "engine/Sequence.h"
#include "ui/ControlsCurve.h"
#include "ui/windows/TransitionBehaviours.h"
#include "ui/windows/WindowMotion.h"

#include <stdexcept>

namespace ui
{

namespace
{

using engine::Object;
using engine::Tween;
using engine::Vector2;

Vector2 SwipeWay(VSwipeAnimationType type, Vector2 size)
{
    switch (type)
    {
    case VSwipeAnimationType::FromLeftToRight:
        return {size.X, 0};
    case VSwipeAnimationType::FromRightToLeft:
        return {-size.X, 0};
    case VSwipeAnimationType::Down:
        return {0, size.Y};
    case VSwipeAnimationType::DownUp:
        return {0, -size.Y};
    }
    return {};
}

Vector2 SlideWay(VellTransitionDirection direction, Vector2 size)
{
    switch (direction)
    {
    case VellTransitionDirection::FromLeftToRight:
        return {size.X, 0};
    case VellTransitionDirection::FromRightToLeft:
        return {-size.X, 0};
    case VellTransitionDirection::UpToDown:
        return {0, -size.Y};
    case VellTransitionDirection::DownToUp:
        return {0, size.Y};
    }
    return {};
}

void CheckTransition(VellTransitionType type)
{
    if (type != VellTransitionType::Forward && type != VellTransitionType::Back)
        throw std::out_of_range("type");
}

/// Tells the end of a motion once, also when the moved window vanishes. What it returns ends it at once.
Action TellEnd(const Tween& tween, Action onEnd)
{
    const Action end = Once(std::move(onEnd));
    tween.OnComplete(end).OnKill(end);
    return [tween] { tween.Complete(); };
}

Action SlideIn(Object& moved, Vector2 from, const Tween& tween, Action onComplete)
{
    moved.Place().SetAnchoredPosition(from);
    return TellEnd(tween, std::move(onComplete));
}

/// It rests at its place again when nobody sees it any more.
Action SlideOut(Object& moved, const Tween& tween, Action onComplete)
{
    return TellEnd(tween,
        [onComplete = std::move(onComplete), moved = engine::ObjectRef<Object>(moved)]
        {
            onComplete();
            if (moved) moved->Place().SetAnchoredPosition({});
        });
}

Tween TransitionMove(Object& moved, Vector2 to)
{
    return Tween::MoveAnchored(moved, to, VellTransition::AnimationDuration, ControlsCurve()).RealTime();
}

Object& SlidingContent(Object& window)
{
    const auto* behaviour = window.Find<TransitionWindowBehaviour>();
    return behaviour && behaviour->GetContent() ? *behaviour->GetContent() : window;
}

Object& SheetContent(Object& window)
{
    const auto* modal = window.Find<ModalWindowBehaviour>();
    return modal && modal->GetContent() ? *modal->GetContent() : window;
}

} // namespace

Action WindowSwipeTransitionForward::Transition(Object& oldWindow, Object& newWindow, Action onComplete)
{
    const Vector2 way = SwipeWay(m_type, oldWindow.Place().Size());
    return SlideIn(newWindow, -way, Tween::MoveAnchored(newWindow, {}, m_duration, engine::Ease::OutQuart),
        std::move(onComplete));
}

Action WindowSwipeTransitionBack::Transition(Object& oldWindow, Object&, Action onComplete)
{
    oldWindow.SetAsLastSibling();
    const Vector2 way = SwipeWay(m_type, oldWindow.Place().Size());
    return SlideOut(oldWindow, Tween::MoveAnchored(oldWindow, way, m_duration, engine::Ease::OutQuart),
        std::move(onComplete));
}

Action VellTransition::Transition(Object& oldWindow, Object& newWindow, Action onComplete)
{
    CheckTransition(m_type);
    Object& oldContent = SlidingContent(oldWindow);
    const Vector2 way = SlideWay(m_direction, oldContent.Place().Size());
    if (m_type == VellTransitionType::Forward)
    {
        Object& newContent = SlidingContent(newWindow);
        return SlideIn(newContent, -way, TransitionMove(newContent, {}), std::move(onComplete));
    }
    oldWindow.SetAsLastSibling();
    return SlideOut(oldContent, TransitionMove(oldContent, way), std::move(onComplete));
}

Action VellTransitionWithFading::Transition(Object& oldWindow, Object& newWindow, Action onComplete)
{
    Action end = VellTransition::Transition(oldWindow, newWindow, std::move(onComplete));
    Object& covered = Type() == VellTransitionType::Forward ? oldWindow : newWindow;
    if (auto* behaviour = covered.Find<TransitionWindowBehaviour>())
        behaviour->PlayContentBlackoutFade(Type(), AnimationDuration, ControlsCurve());
    return end;
}

Action ModalWindowTransition::Transition(Object& oldWindow, Object& newWindow, Action onComplete)
{
    CheckTransition(m_type);
    const bool isNew = m_openType == ModalOpenType::New;
    if (m_type == VellTransitionType::Forward)
        return isNew ? ForwardNew(oldWindow, newWindow, std::move(onComplete))
                     : ForwardChange(oldWindow, newWindow, std::move(onComplete));
    return isNew ? BackNew(oldWindow, newWindow, std::move(onComplete))
                 : BackChange(oldWindow, newWindow, std::move(onComplete));
}

Action ModalWindowTransition::ForwardNew(Object& oldWindow, Object& newWindow, Action onComplete) const
{
    auto* newModal = newWindow.Find<ModalWindowBehaviour>();
    if (!newModal) throw std::invalid_argument("The new window is no sheet");

    newModal->DisableBackground();
    Object& sheet = SheetContent(newWindow);
    Action end =
        SlideIn(sheet, {0, -oldWindow.Place().Size().Y}, TransitionMove(sheet, {}), std::move(onComplete));

    if (auto* oldModal = oldWindow.Find<ModalWindowBehaviour>())
        oldModal->StepBack(*newModal);
    else
        newModal->PlayBackgroundFade(VellTransitionType::Forward, AnimationDuration, ControlsCurve());
    return end;
}

Action ModalWindowTransition::ForwardChange(Object& oldWindow, Object& newWindow, Action onComplete) const
{
    const engine::ObjectRef oldModal = oldWindow.Find<ModalWindowBehaviour>();
    const engine::ObjectRef newModal = newWindow.Find<ModalWindowBehaviour>();
    if (newModal)
    {
        newModal->DisableBackground();
        newModal->SetMask(true);
    }
    Object& content = SheetContent(newWindow);
    Action end = SlideIn(content, {content.Place().Size().X, 0}, TransitionMove(content, {}),
        [onComplete = std::move(onComplete), oldModal, newModal]
        {
            onComplete();
            if (oldModal) oldModal->DisableBackground();
            if (!newModal) return;
            newModal->EnableBackground();
            newModal->SetMask(false);
        });
    if (oldModal)
        oldModal->PlayModalContentBlackout(VellTransitionType::Forward, AnimationDuration, ControlsCurve());
    return end;
}

Action ModalWindowTransition::BackNew(Object& oldWindow, Object& newWindow, Action onComplete) const
{
    auto* oldModal = oldWindow.Find<ModalWindowBehaviour>();
    auto* newModal = newWindow.Find<ModalWindowBehaviour>();
    oldWindow.SetAsLastSibling();
    if (newModal) newModal->EnableBackground();
    if (oldModal) oldModal->DisableBackground();
    Object& sheet = SheetContent(oldWindow);
    Action end =
        SlideOut(sheet, TransitionMove(sheet, {0, -oldWindow.Place().Size().Y}), std::move(onComplete));
    if (newModal)
        newModal->ComeForward();
    else if (oldModal)
        oldModal->PlayBackgroundFade(VellTransitionType::Back, AnimationDuration, ControlsCurve());
    return end;
}

Action ModalWindowTransition::BackChange(Object& oldWindow, Object& newWindow, Action onComplete) const
{
    const engine::ObjectRef oldModal = oldWindow.Find<ModalWindowBehaviour>();
    auto* newModal = newWindow.Find<ModalWindowBehaviour>();
    oldWindow.SetAsLastSibling();
    if (oldModal)
    {
        oldModal->DisableBackground();
        oldModal->SetMask(true);
    }
    if (newModal) newModal->EnableBackground();
    Object& content = SheetContent(oldWindow);
    Action end = SlideOut(content, TransitionMove(content, {content.Place().Size().X, 0}),
        [onComplete = std::move(onComplete), oldModal]
        {
            onComplete();
            if (oldModal) oldModal->SetMask(false);
        });
    if (newModal)
        newModal->PlayModalContentBlackout(VellTransitionType::Back, AnimationDuration, ControlsCurve());
    return end;
}

} // namespace ui
