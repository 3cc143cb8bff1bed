#pragma once

#include "engine/canvas/TouchRaycaster.h"
#include "ui/windows/AbstractWindow.h"
#include "ui/windows/SafeAreaBase.h"

namespace ui
{

/// A window that is controller and view in one, made from a template. Derived ones change behaviour through
/// the hooks alone.
class AbstractWindowViewController : public engine::Component, public AbstractWindow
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
    bool IsOneOff() const final { return m_isOneOff; }
    SafeAreaBase* SafeArea() const final { return m_safeArea.Get(); }
    engine::Object* GetView() const final { return &Owner(); }
    void EndMotion() final { m_motion.End(); }

protected:
    void SetAnimations(IShowAnimation* show, IHideAnimation* hide);

    /// Takes those of its own object.
    virtual void InitShowHideAnimations();
    void OnOrientationChanged(VellScreenOrientation orientation) override;
    virtual void ShowLogic(const Action& onComplete);
    virtual void HideLogic(const Action& onComplete);

private:
    void InitView() final;
    void SetTakesTouches(bool takesTouches) final;
    void ShowView(bool playAnimation, Action onComplete) final;
    void HideView(bool playAnimation, Action onComplete) final;
    void UnloadView() final { Owner().Destroy(); }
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
    WindowMotion m_motion;
};

} // namespace ui
