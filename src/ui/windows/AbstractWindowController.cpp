#include "ui/windows/AbstractWindowController.h"

namespace ui
{

void WindowControllerBase::InitView()
{
    AbstractWindowView* view = FindView();
    if (!view) throw std::runtime_error("[VellUI] The window has no view");

    TakeView(*view);
}

void WindowControllerBase::TakeView(AbstractWindowView& view)
{
    m_view = view;
    SetTypedView(view);
    view.SetFinalizeCallback(
        [self = engine::ObjectRef(*this), taken = &view]
        {
            if (self && (!self->m_view || self->m_view.Get() == taken)) self->OnFinalize();
        });
}

void WindowControllerBase::SetTakesTouches(bool takesTouches)
{
    if (m_view && takesTouches)
        m_view->Subscribe();
    else if (m_view)
        m_view->Unsubscribe();
}

Action WindowControllerBase::Motion(Action onEnd)
{
    m_motion = Once(std::move(onEnd));
    return m_motion;
}

void WindowControllerBase::EndMotion()
{
    if (m_view) m_view->EndMotion();
    if (const Action motion = std::exchange(m_motion, nullptr)) motion();
}

void WindowControllerBase::OnShow(bool playAnimation, Action onComplete)
{
    if (m_view) m_view->EndMotion(); // which may bring another view
    if (m_view)
        m_view->Show(playAnimation, std::move(onComplete));
    else
        onComplete();
}

void WindowControllerBase::OnHide(bool playAnimation, Action onComplete)
{
    if (m_view)
        m_view->Hide(playAnimation, std::move(onComplete));
    else
        onComplete();
}

void WindowControllerBase::ShowView(bool playAnimation, Action onComplete)
{
    const engine::ObjectRef self = *this;
    Localize();
    if (!self || !IsShown()) // closed by its own hook
    {
        if (onComplete) onComplete();
        return;
    }
    const Action done = Motion(
        [self, onComplete = std::move(onComplete)]
        {
            if (self && self->IsShown()) Attempt([self] { self->AfterShow(); });
            if (onComplete) onComplete();
        });
    Attempt([&] { OnShow(playAnimation, done); }, [&] { WindowControllerBase::OnShow(false, done); });
    if (!self || IsShown()) return;

    EndMotion(); // closed by its own hook, it may have come into sight after that
    if (self && !IsShown() && m_view) m_view->Hide(false, nullptr);
}

void WindowControllerBase::HideView(bool playAnimation, Action onComplete)
{
    const Action done = Motion(std::move(onComplete));
    Attempt([&] { OnHide(playAnimation, done); }, [&] { WindowControllerBase::OnHide(false, done); });
}

void WindowControllerBase::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindow::ApplyLocalization(languageCode);
    Attempt([&] { OnLanguageChanged(languageCode); });
}

void WindowControllerBase::Rotate(VellScreenOrientation orientation)
{
    const engine::ObjectRef self = *this;
    EndMotion();
    if (!self || !IsShown()) return;

    AbstractWindow::Rotate(orientation);
    if (!self || !IsShown()) return;

    if (m_isSwappingView)
        return; // turned again by one of its hooks: the exchange under way goes on from there

    for (auto* view = FindView(); self && IsShown() && view && view != m_view.Get(); view = FindView())
        SwapView(*view);
    if (self && m_view) m_view->OnOrientationChanged(orientation);
}

void WindowControllerBase::SwapView(AbstractWindowView& newView)
{
    const engine::ObjectRef self = *this;
    const int place = m_view->Owner().SiblingIndex();
    const bool hadInput = IsSubscribed();
    m_isSwappingView = true;
    Attempt([&] { TellViewChange(*m_view, newView); });
    Unsubscribe();
    if (!self) return;

    HideView(false,
        [self]
        {
            if (self) Attempt([self] { self->AfterHide(); });
        });
    if (!self) return;

    const auto oldView = m_view;
    TakeView(newView);
    if (oldView) oldView->Hide(false, nullptr); // a hook may have shown the window again
    if (IsShown()) ShowView(false, nullptr);    // not when closed by one of its own hooks
    if (!self) return;

    m_isSwappingView = false;
    if (!IsShown()) return;

    newView.Owner().SetSiblingIndex(place);
    if (hadInput && Manager().GetTop() == this) Subscribe();
}

void WindowControllerBase::UnloadView()
{
    if (m_view) m_view->Unload();
}

} // namespace ui
