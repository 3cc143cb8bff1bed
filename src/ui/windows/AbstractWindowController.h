#pragma once

#include "ui/windows/AbstractWindowView.h"
#include "ui/windows/IWindowsManager.h"
#include "ui/windows/WindowInput.h"

namespace ui
{

/// The part of a window's controller that doesn't depend on the type of its view. Derive from
/// `AbstractWindowController<View>`, and change behaviour through the hooks alone.
class WindowControllerBase : public engine::Living, public IWindowController
{
public:
    VellUiMultiTouch MultiTouch() const final { return m_view->MultiTouch(); }
    bool IsStatusBar() const final { return m_view && m_view->IsStatusBar(); }
    native_bridge::StatusBarStyle StatusBar() const final { return m_view->StatusBar(); }
    bool IsSubscribed() const final { return m_input.IsOn(); }
    bool IsShown() const final { return m_isShown; }
    bool IsOneOff() const final { return m_view && m_view->IsOneOff(); }
    SafeAreaBase* SafeArea() const final { return m_view ? m_view->SafeArea() : nullptr; }
    engine::Object* GetView() const final { return m_view ? &m_view->Owner() : nullptr; }

    void Init(IWindowsManager& manager, core::ILocalizationListener* localization) final;
    void Subscribe() final;
    void Unsubscribe() final;
    void Show(bool playAnimation, Action onComplete) final;
    void Hide(bool beforePopup, bool playAnimation, Action onComplete) final;
    void EndMotion() final;
    void Unload() final;

protected:
    IWindowsManager& Manager() const { return *m_manager; }
    core::ILocalizationListener* Localization() const { return m_localization; }
    /// A turn of the device exchanges the view: the hooks for hiding and showing run, yet the window stays
    /// open.
    bool IsSwappingView() const { return m_isSwappingView; }

    virtual void OnInit() {}
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() {}
    virtual void OnShow(bool playAnimation, Action onComplete);
    virtual void AfterShow() {}
    virtual void OnHide(bool playAnimation, Action onComplete);
    virtual void AfterHide() {}
    virtual void OnLanguageChanged(const std::string&) {}
    virtual void OnOrientationChanged(VellScreenOrientation) {}
    virtual void OnUnload() {}
    /// The view is gone.
    virtual void OnFinalize() {}

    virtual AbstractWindowView* FindView() = 0;
    virtual void SetTypedView(AbstractWindowView& view) = 0;
    virtual void TellViewChange(AbstractWindowView& oldView, AbstractWindowView& newView) = 0;

private:
    friend class WindowsManager;

    void End() { EndLife(); }
    void ApplyLocalization(const std::string& languageCode);
    void Rotate(VellScreenOrientation orientation);
    void SwapView(AbstractWindowView& newView);
    void TakeView(AbstractWindowView& view);
    void ShowView(bool playAnimation, Action onComplete);
    void HideView(bool playAnimation, Action onComplete);
    /// Runs it once, when the motion ends or is cut short.
    Action Motion(Action onEnd);

    engine::ObjectRef<AbstractWindowView> m_view;
    IWindowsManager* m_manager = nullptr;
    core::ILocalizationListener* m_localization = nullptr;
    VellScreenOrientation m_orientation = VellScreenOrientation::Nothing;
    WindowInput m_input;
    Action m_motion;
    bool m_isShown = false;
    bool m_isSwappingView = false;
    bool m_isUnloaded = false;
    engine::Subscription m_localizationChanged;
    engine::Subscription m_orientationChanged;
};

/// Drives a view of type `View`, which the manager makes for the device and its orientation.
template <class View>
class AbstractWindowController : public WindowControllerBase
{
protected:
    View& GetViewAs() const { return *m_typedView; }
    View* TryGetViewAs() const { return m_typedView.Get(); }

    /// Before the old view is hidden and the new one shown.
    virtual void OnViewChange(View&, View&) {}

private:
    AbstractWindowView* FindView() final { return Manager().template GetView<View>(); }
    void SetTypedView(AbstractWindowView& view) final { m_typedView = dynamic_cast<View&>(view); }
    void TellViewChange(AbstractWindowView& oldView, AbstractWindowView& newView) final
    {
        OnViewChange(dynamic_cast<View&>(oldView), dynamic_cast<View&>(newView));
    }

    engine::ObjectRef<View> m_typedView;
};

} // namespace ui
