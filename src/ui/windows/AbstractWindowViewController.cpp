#include "ui/windows/AbstractWindowViewController.h"

#include "engine/Host.h"

namespace ui
{

void AbstractWindowViewController::InitView()
{
    InitShowHideAnimations();
    m_raycaster = Owner().Find<engine::TouchRaycaster>();
    SetTakesTouches(false); // until it has input
}

void AbstractWindowViewController::InitShowHideAnimations()
{
    SetAnimations(Owner().Find<IShowAnimation>(), Owner().Find<IHideAnimation>());
}

void AbstractWindowViewController::SetAnimations(IShowAnimation* show, IHideAnimation* hide)
{
    m_showAnimation = show;
    m_hideAnimation = hide;
}

void AbstractWindowViewController::SetTakesTouches(bool takesTouches)
{
    if (m_raycaster) m_raycaster->SetEnabled(takesTouches);
}

void AbstractWindowViewController::ShowView(bool playAnimation, Action onComplete)
{
    if (m_safeArea && !m_safeArea->IsApplied()) m_safeArea->Apply();
    const Action shown = [self = engine::ObjectRef(*this)]
    {
        if (self && self->IsShown()) self->Localize();
        if (self && self->IsShown()) Attempt([self] { self->AfterShow(); });
    };
    if (playAnimation && m_showAnimation)
        m_motion.Show(
            *m_showAnimation, [this, shown] { Appear(shown); }, std::move(onComplete));
    else
        Appear(
            [shown, onComplete = std::move(onComplete)]
            {
                shown();
                if (onComplete) onComplete();
            });
}

void AbstractWindowViewController::HideView(bool playAnimation, Action onComplete)
{
    if (playAnimation && m_hideAnimation)
        m_motion.Hide(
            *m_hideAnimation, [this] { Disappear(nullptr); }, std::move(onComplete));
    else
        Disappear(std::move(onComplete));
}

void AbstractWindowViewController::Appear(Action onComplete)
{
    const Action done = Once(std::move(onComplete));
    const engine::ObjectRef self = *this;
    Attempt([&] { ShowLogic(done); }, [&] { AbstractWindowViewController::ShowLogic(done); });
    if (!self || IsShown()) return;

    EndMotion(); // closed by its own hook, it may have come into sight after that
    if (self && !IsShown()) AbstractWindowViewController::HideLogic(nullptr);
}

void AbstractWindowViewController::Disappear(Action onComplete)
{
    const Action done = Once(std::move(onComplete));
    Attempt([&] { HideLogic(done); }, [&] { AbstractWindowViewController::HideLogic(done); });
}

void AbstractWindowViewController::ShowLogic(const Action& onComplete)
{
    Owner().SetActive(true);
    Owner().SetAsLastSibling();
    if (onComplete) onComplete();
}

void AbstractWindowViewController::HideLogic(const Action& onComplete)
{
    Owner().SetActive(false);
    if (onComplete) onComplete();
}

void AbstractWindowViewController::OnOrientationChanged(VellScreenOrientation orientation)
{
    if (m_safeArea) m_safeArea->OnRotate(orientation);
}

} // namespace ui
