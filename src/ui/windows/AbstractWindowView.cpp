#include "ui/windows/AbstractWindowView.h"

#include "engine/Host.h"

namespace ui
{

void AbstractWindowView::Init()
{
    m_canvasGroup = Owner().Find<engine::CanvasGroup>();
    m_showAnimation = Owner().Find<IShowAnimation>();
    m_hideAnimation = Owner().Find<IHideAnimation>();
    m_raycaster = Owner().Find<engine::TouchRaycaster>();
}

void AbstractWindowView::Show(bool playAnimation, Action onComplete)
{
    EndMotion();
    if (m_safeArea && !m_safeArea->IsApplied()) m_safeArea->Apply();
    if (playAnimation && m_showAnimation)
        m_motion.Show(
            *m_showAnimation, [this] { Appear(nullptr); }, std::move(onComplete));
    else
        Appear(std::move(onComplete));
}

void AbstractWindowView::Appear(Action onComplete)
{
    const Action done = Once(std::move(onComplete));
    Attempt([&] { ShowLogic(done); }, [&] { AbstractWindowView::ShowLogic(done); });
}

void AbstractWindowView::Hide(bool playAnimation, Action onComplete)
{
    EndMotion();
    if (playAnimation && m_hideAnimation)
        m_motion.Hide(
            *m_hideAnimation, [this] { Disappear(nullptr); }, std::move(onComplete));
    else
        Disappear(std::move(onComplete));
}

void AbstractWindowView::Disappear(Action onComplete)
{
    const Action done = Once(std::move(onComplete));
    Attempt([&] { HideLogic(done); }, [&] { AbstractWindowView::HideLogic(done); });
}

void AbstractWindowView::ShowLogic(const Action& onComplete)
{
    if (m_canvasGroup)
    {
        m_canvasGroup->SetOpacity(1);
        m_canvasGroup->SetIsInteractable(true);
        m_canvasGroup->SetBlocksTouches(true);
    }
    else
        Owner().SetActive(true);
    Owner().SetAsLastSibling();
    if (onComplete) onComplete();
}

void AbstractWindowView::HideLogic(const Action& onComplete)
{
    if (m_canvasGroup)
    {
        m_canvasGroup->SetOpacity(0);
        m_canvasGroup->SetIsInteractable(false);
        m_canvasGroup->SetBlocksTouches(false);
    }
    else
        Owner().SetActive(false);
    if (onComplete) onComplete();
}

void AbstractWindowView::Subscribe()
{
    if (m_raycaster) m_raycaster->SetEnabled(true);
}

void AbstractWindowView::Unsubscribe()
{
    if (m_raycaster) m_raycaster->SetEnabled(false);
    Attempt([this] { OnUnsubscribe(); });
}

void AbstractWindowView::OnOrientationChanged(VellScreenOrientation orientation)
{
    if (m_safeArea) m_safeArea->OnRotate(orientation);
}

void AbstractWindowView::Unload()
{
    EndMotion();
    Attempt([this] { OnUnload(); });
    Owner().Destroy();
}

void AbstractWindowView::OnDestroyed()
{
    if (const Action callback = std::exchange(m_finalizeCallback, nullptr)) callback();
}

} // namespace ui
