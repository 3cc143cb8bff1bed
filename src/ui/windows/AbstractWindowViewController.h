#pragma once

#include "engine/canvas/TouchRaycaster.h"
#include "ui/windows/IWindowsManager.h"
#include "ui/windows/SafeAreaBase.h"
#include "ui/windows/WindowInput.h"
#include "ui/windows/WindowMotion.h"

namespace ui
{

/// A window that is controller and view in one, made from a template. Derived ones change behaviour through
/// the hooks alone.
class AbstractWindowViewController : public engine::Component, public IWindowController
{
public:
    static void Describe(auto& type)
    {
        type("IsStatusBar", &AbstractWindowViewController::m_isStatusBar);
        type("StatusBar", &AbstractWindowViewController::m_statusBarStyle);
        type("IsOneOff", &AbstractWindowViewController::m_isOneOff);
        type("MultiTouch", &AbstractWindowViewController::m_multiTouch);
        type.Optional("SafeArea", &AbstractWindowViewController::m_safeArea);
    }

    VellUiMultiTouch MultiTouch() const final { return m_multiTouch; }
    bool IsStatusBar() const final { return m_isStatusBar; }
    native_bridge::StatusBarStyle StatusBar() const final { return m_statusBarStyle; }
    bool IsSubscribed() const final { return m_input.IsOn(); }
    bool IsShown() const final { return m_isShown; }
    bool IsOneOff() const final { return m_isOneOff; }
    SafeAreaBase* SafeArea() const final { return m_safeArea.Get(); }
    engine::Object* GetView() const final { return &Owner(); }

    void Init(IWindowsManager& manager, core::ILocalizationListener* localization) final;
    void Subscribe() final;
    void Unsubscribe() final;
    void Show(bool playAnimation, Action onComplete) final;
    void Hide(bool beforePopup, bool playAnimation, Action onComplete) final;
    void EndMotion() final { m_motion.End(); }
    void Unload() final;

protected:
    IWindowsManager& Manager() const { return *m_manager; }
    core::ILocalizationListener* Localization() const { return m_localization; }
    VellScreenOrientation ActualWindowOrientation() const { return m_orientation; }
    void SetAnimations(IShowAnimation* show, IHideAnimation* hide);

    /// Takes those of its own object.
    virtual void InitShowHideAnimations();
    virtual void OnInit() {}
    virtual void ApplyLocalization(const std::string& languageCode);
    virtual void AfterShow() {}
    virtual void OnOrientationChanged(VellScreenOrientation orientation);
    virtual void AfterHide() {}
    virtual void OnUnload() {}
    virtual void OnSubscribe() {}
    virtual void OnUnsubscribe() {}
    virtual void ShowLogic(const Action& onComplete);
    virtual void HideLogic(const Action& onComplete);
    void OnDestroyed() override { m_localizationChanged = {}; }

private:
    void Localize();
    void Appear(Action onComplete);
    void Disappear(Action onComplete);

    bool m_isStatusBar = false;
    native_bridge::StatusBarStyle m_statusBarStyle = native_bridge::StatusBarStyle::Default;
    bool m_isOneOff = false;
    VellUiMultiTouch m_multiTouch = VellUiMultiTouch::Ignore;
    engine::ObjectRef<SafeAreaBase> m_safeArea;
    engine::ObjectRef<IShowAnimation> m_showAnimation;
    engine::ObjectRef<IHideAnimation> m_hideAnimation;
    engine::ObjectRef<engine::TouchRaycaster> m_raycaster;
    IWindowsManager* m_manager = nullptr;
    core::ILocalizationListener* m_localization = nullptr;
    VellScreenOrientation m_orientation = VellScreenOrientation::Nothing;
    WindowInput m_input;
    WindowMotion m_motion;
    bool m_isShown = false;
    bool m_isUnloaded = false;
    engine::Subscription m_localizationChanged;
    engine::Subscription m_orientationChanged;
};

} // namespace ui
