#include "ui/windows/AbstractWindowViewController.h"

#include "engine/Host.h"

namespace ui
{

void AbstractWindowViewController::Init(IWindowsManager& manager, core::ILocalizationListener* localization)
{
    m_manager = &manager;
    m_localization = localization;
    InitShowHideAnimations();
    m_raycaster = Owner().Find<engine::TouchRaycaster>();
    if (m_raycaster) m_raycaster->SetEnabled(false); // until it has input
    m_orientation = manager.Orientation();
    OnInit();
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

void AbstractWindowViewController::Subscribe()
{
    if (!m_input.SwitchOn(m_multiTouch)) return;

    Attempt([this] { OnSubscribe(); });
    if (IsSubscribed() && m_raycaster) m_raycaster->SetEnabled(true);
}

void AbstractWindowViewController::Unsubscribe()
{
    if (!m_input.SwitchOff()) return;

    if (m_raycaster) m_raycaster->SetEnabled(false);
    Attempt([this] { OnUnsubscribe(); });
}

void AbstractWindowViewController::Localize()
{
    if (m_localization) Attempt([this] { ApplyLocalization(m_localization->GetLanguageCode()); });
}

void AbstractWindowViewController::Show(bool playAnimation, Action onComplete)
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
    if (m_safeArea && !m_safeArea->IsApplied()) m_safeArea->Apply();
    if (m_localization)
        m_localizationChanged = m_localization->LocalizationChanged().Subscribe(
            [this](const std::string& code) { ApplyLocalization(code); });
    m_orientationChanged = m_manager->OrientationChanged().Subscribe(
        [this](VellScreenOrientation orientation) { Attempt([&] { OnOrientationChanged(orientation); }); });

    const Action shown = [this, self]
    {
        if (self && m_isShown) Localize();
        if (self && m_isShown) Attempt([this] { AfterShow(); });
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
    if (self && m_isShown && m_orientation != m_manager->Orientation())
        Attempt([this] { OnOrientationChanged(m_manager->Orientation()); });
}

void AbstractWindowViewController::Hide(bool beforePopup, bool playAnimation, Action onComplete)
{
    const engine::ObjectRef self = *this;
    if (!beforePopup) m_orientationChanged = {}; // on its way out it gets no other view
    EndMotion();
    const Action done = [this, self, onComplete = std::move(onComplete)]
    {
        if (self) Attempt([this] { AfterHide(); });
        if (onComplete) onComplete();
    };
    if (!self || beforePopup || !m_isShown) return done();

    m_isShown = false;
    m_localizationChanged = {};
    if (playAnimation && m_hideAnimation)
        m_motion.Hide(
            *m_hideAnimation, [this] { Disappear(nullptr); }, done);
    else
        Disappear(done);
}

void AbstractWindowViewController::Appear(Action onComplete)
{
    const Action done = Once(std::move(onComplete));
    const engine::ObjectRef self = *this;
    Attempt([&] { ShowLogic(done); }, [&] { AbstractWindowViewController::ShowLogic(done); });
    if (!self || m_isShown) return;

    EndMotion(); // closed by its own hook, it may have come into sight after that
    if (self && !m_isShown) AbstractWindowViewController::HideLogic(nullptr);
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

void AbstractWindowViewController::ApplyLocalization(const std::string&)
{
    const bool isArabic = m_localization && m_localization->IsArabic();
    Place().SetScale(engine::Vector3(isArabic ? -1 : 1, 1, 1));
}

void AbstractWindowViewController::OnOrientationChanged(VellScreenOrientation orientation)
{
    m_orientation = m_manager->Orientation();
    if (m_safeArea) m_safeArea->OnRotate(orientation);
}

void AbstractWindowViewController::Unload()
{
    if (std::exchange(m_isUnloaded, true)) return;

    const engine::ObjectRef self = *this;
    EndMotion();
    if (self) Attempt([this] { OnUnload(); });
    if (self) Owner().Destroy();
}

} // namespace ui
