#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/TouchRaycaster.h"
#include "ui/windows/SafeAreaBase.h"
#include "ui/windows/WindowMotion.h"

namespace ui
{

/// The seen half of a window. A controller drives it.
class AbstractWindowView : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("IsStatusBar", &AbstractWindowView::m_isStatusBar);
        type("StatusBar", &AbstractWindowView::m_statusBarStyle);
        type("IsOneOff", &AbstractWindowView::m_isOneOff);
        type("MultiTouch", &AbstractWindowView::m_multiTouch);
        type("Orientation", &AbstractWindowView::m_orientation);
        type.Optional("SafeArea", &AbstractWindowView::m_safeArea);
    }

    VellUiMultiTouch MultiTouch() const { return m_multiTouch; }
    bool IsStatusBar() const { return m_isStatusBar; }
    native_bridge::StatusBarStyle StatusBar() const { return m_statusBarStyle; }
    bool IsOneOff() const { return m_isOneOff; }
    SafeAreaBase* SafeArea() const { return m_safeArea.Get(); }
    /// In which orientations it can be shown.
    VellScreenOrientation Orientation() const { return m_orientation; }

    /// Once, after it was made.
    virtual void Init();
    void Show(bool playAnimation, Action onComplete);
    void Hide(bool playAnimation, Action onComplete);
    void EndMotion() { m_motion.End(); }
    void Subscribe();
    void Unsubscribe();
    /// Called when the view is destroyed, however that happens.
    void SetFinalizeCallback(Action callback) { m_finalizeCallback = std::move(callback); }
    void Unload();

    virtual void OnOrientationChanged(VellScreenOrientation orientation);

protected:
    virtual void OnUnsubscribe() {}
    virtual void OnUnload() {}
    virtual void ShowLogic(const Action& onComplete);
    virtual void HideLogic(const Action& onComplete);
    void OnDestroyed() override;

private:
    void Appear(Action onComplete);
    void Disappear(Action onComplete);

    bool m_isStatusBar = false;
    native_bridge::StatusBarStyle m_statusBarStyle = native_bridge::StatusBarStyle::Default;
    bool m_isOneOff = false;
    VellUiMultiTouch m_multiTouch = VellUiMultiTouch::Ignore;
    VellScreenOrientation m_orientation = VellScreenOrientation::Everything;
    engine::ObjectRef<SafeAreaBase> m_safeArea;
    engine::ObjectRef<engine::CanvasGroup> m_canvasGroup;
    engine::ObjectRef<engine::TouchRaycaster> m_raycaster;
    engine::ObjectRef<IShowAnimation> m_showAnimation;
    engine::ObjectRef<IHideAnimation> m_hideAnimation;
    Action m_finalizeCallback;
    WindowMotion m_motion;
};

} // namespace ui
