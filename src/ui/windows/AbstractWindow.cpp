#include "ui/windows/AbstractWindow.h"

namespace ui
{

void AbstractWindow::Init(IWindowsManager& manager, core::ILocalizationListener* localization)
{
    m_manager = &manager;
    m_localization = localization;
    m_orientation = manager.Orientation();
    InitView();
    OnInit();
}

void AbstractWindow::Subscribe()
{
    if (!GetView() || !m_input.SwitchOn(MultiTouch())) return;

    Attempt([this] { OnSubscribe(); });
    if (IsSubscribed()) SetTakesTouches(true);
}

void AbstractWindow::Unsubscribe()
{
    if (!m_input.SwitchOff()) return;

    SetTakesTouches(false);
    Attempt([this] { OnUnsubscribe(); });
}

void AbstractWindow::Show(bool playAnimation, Action onComplete)
{
    const engine::ObjectRef<IWindowController> self = *this;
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
        m_localizationChanged = m_localization->LocalizationChanged().Subscribe(
            [this](const std::string& code) { ApplyLocalization(code); });
    ShowView(playAnimation, std::move(onComplete));
    if (self && m_isShown && m_orientation != m_manager->Orientation()) Rotate(m_manager->Orientation());
}

void AbstractWindow::Hide(bool beforePopup, bool playAnimation, Action onComplete)
{
    const engine::ObjectRef<IWindowController> self = *this;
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
    HideView(playAnimation, done);
}

void AbstractWindow::ApplyLocalization(const std::string&)
{
    if (engine::Object* view = GetView())
        view->Place().SetScale(engine::Vector3(m_localization && m_localization->IsArabic() ? -1 : 1, 1, 1));
}

void AbstractWindow::Localize()
{
    if (m_localization) Attempt([this] { ApplyLocalization(m_localization->GetLanguageCode()); });
}

void AbstractWindow::Rotate(VellScreenOrientation orientation)
{
    m_orientation = m_manager->Orientation();
    Attempt([&] { OnOrientationChanged(orientation); });
}

void AbstractWindow::Unload()
{
    if (std::exchange(m_isUnloaded, true)) return;

    const engine::ObjectRef<IWindowController> self = *this;
    EndMotion();
    if (self) Attempt([this] { OnUnload(); });
    if (self) UnloadView();
}

} // namespace ui
