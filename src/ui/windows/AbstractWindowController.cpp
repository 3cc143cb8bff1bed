#include "ui/windows/AbstractWindowController.h"

namespace ui
{

void WindowControllerBase::Init(IWindowsManager& manager, core::ILocalizationListener* localization)
{
    m_manager = &manager;
    m_localization = localization;
    m_orientation = manager.Orientation();
    AbstractWindowView* view = FindView();
    if (!view) throw std::runtime_error("[VellUI] The window has no view");

    TakeView(*view);
    OnInit();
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

void WindowControllerBase::Subscribe()
{
    if (!m_view || !m_input.SwitchOn(m_view->MultiTouch())) return;

    Attempt([this] { OnSubscribe(); });
    if (IsSubscribed() && m_view) m_view->Subscribe();
}

void WindowControllerBase::Unsubscribe()
{
    if (!m_input.SwitchOff()) return;

    if (m_view) m_view->Unsubscribe();
    Attempt([this] { OnUnsubscribe(); });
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

void WindowControllerBase::Show(bool playAnimation, Action onComplete)
{
    const engine::ObjectRef self = *this;
    EndMotion();
    if (!self || m_isShown)
    {
        if (onComplete) onComplete();
        if (self) Attempt([this] { AfterShow(); });
        return;
    }

    m_isShown = true;
    m_orientationChanged = m_manager->OrientationChanged().Subscribe(
        [this](VellScreenOrientation orientation) { Rotate(orientation); });
    if (m_localization)
    {
        m_localizationChanged = m_localization->LocalizationChanged().Subscribe(
            [this](const std::string& code) { ApplyLocalization(code); });
        ApplyLocalization(m_localization->GetLanguageCode());
    }
    if (!self || !m_isShown) // closed by its own hook
    {
        if (onComplete) onComplete();
        return;
    }
    ShowView(playAnimation,
        [self, onComplete = std::move(onComplete)]
        {
            if (self && self->m_isShown) Attempt([self] { self->AfterShow(); });
            if (onComplete) onComplete();
        });
    if (self && m_isShown && m_orientation != m_manager->Orientation()) Rotate(m_manager->Orientation());
}

void WindowControllerBase::Hide(bool beforePopup, bool playAnimation, Action onComplete)
{
    const engine::ObjectRef self = *this;
    if (!beforePopup) m_orientationChanged = {}; // on its way out it gets no other view
    EndMotion();
    const Action done = [self, onComplete = std::move(onComplete)]
    {
        if (self) Attempt([self] { self->AfterHide(); });
        if (onComplete) onComplete();
    };
    if (!self || beforePopup || !m_isShown) return done();

    m_isShown = false;
    m_localizationChanged = {};
    HideView(playAnimation, done);
}

void WindowControllerBase::ShowView(bool playAnimation, Action onComplete)
{
    const Action done = Motion(std::move(onComplete));
    const engine::ObjectRef self = *this;
    Attempt([&] { OnShow(playAnimation, done); }, [&] { WindowControllerBase::OnShow(false, done); });
    if (!self || m_isShown) return;

    EndMotion(); // closed by its own hook, it may have come into sight after that
    if (self && !m_isShown && m_view) m_view->Hide(false, nullptr);
}

void WindowControllerBase::HideView(bool playAnimation, Action onComplete)
{
    const Action done = Motion(std::move(onComplete));
    Attempt([&] { OnHide(playAnimation, done); }, [&] { WindowControllerBase::OnHide(false, done); });
}

void WindowControllerBase::ApplyLocalization(const std::string& languageCode)
{
    if (m_localization && m_view)
        m_view->Place().SetScale(engine::Vector3(m_localization->IsArabic() ? -1 : 1, 1, 1));
    Attempt([&] { OnLanguageChanged(languageCode); });
}

void WindowControllerBase::Rotate(VellScreenOrientation orientation)
{
    const engine::ObjectRef self = *this;
    EndMotion();
    if (!self || !m_isShown) return;

    m_orientation = m_manager->Orientation();
    Attempt([&] { OnOrientationChanged(orientation); });
    if (!self || !m_isShown) return;

    if (m_isSwappingView)
        return; // turned again by one of its hooks: the exchange under way goes on from there

    for (auto* view = FindView(); self && m_isShown && view && view != m_view.Get(); view = FindView())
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
    if (!m_isShown)                             // closed by one of its own hooks
    {
        m_isSwappingView = false;
        return;
    }
    if (m_localization) ApplyLocalization(m_localization->GetLanguageCode());
    ShowView(false,
        [self]
        {
            if (self) Attempt([self] { self->AfterShow(); });
        });
    if (!self) return;

    newView.Owner().SetSiblingIndex(place);
    m_isSwappingView = false;
    if (hadInput && m_isShown && m_manager->GetTop() == this) Subscribe();
}

void WindowControllerBase::Unload()
{
    if (std::exchange(m_isUnloaded, true)) return;

    const engine::ObjectRef self = *this;
    EndMotion();
    if (self) Attempt([this] { OnUnload(); });
    if (self && m_view) m_view->Unload();
}

} // namespace ui
