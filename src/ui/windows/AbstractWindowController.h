#pragma once

#include "ui/windows/AbstractWindow.h"
#include "ui/windows/AbstractWindowView.h"

namespace ui
{

/// The part of a window's controller that doesn't depend on the type of its view. Derive from
/// `AbstractWindowController<View>`, and change behaviour through the hooks alone.
class WindowControllerBase : public engine::Living, public AbstractWindow
{
public:
    VellUiMultiTouch MultiTouch() const final { return m_view->MultiTouch(); }
    bool IsStatusBar() const final { return m_view && m_view->IsStatusBar(); }
    native_bridge::StatusBarStyle StatusBar() const final { return m_view->StatusBar(); }
    bool IsOneOff() const final { return m_view && m_view->IsOneOff(); }
    SafeAreaBase* SafeArea() const final { return m_view ? m_view->SafeArea() : nullptr; }
    engine::Object* GetView() const final { return m_view ? &m_view->Owner() : nullptr; }
    void EndMotion() final;

protected:
    /// A turn of the device exchanges the view: the hooks for hiding and showing run, yet the window stays
    /// open.
    bool IsSwappingView() const { return m_isSwappingView; }

    void OnSubscribe() override = 0;
    virtual void OnShow(bool playAnimation, Action onComplete);
    virtual void OnHide(bool playAnimation, Action onComplete);
    virtual void OnLanguageChanged(const std::string&) {}
    /// The view is gone.
    virtual void OnFinalize() {}

    virtual AbstractWindowView* FindView() = 0;
    virtual void SetTypedView(AbstractWindowView& view) = 0;
    virtual void TellViewChange(AbstractWindowView& oldView, AbstractWindowView& newView) = 0;

private:
    friend class WindowsManager;

    void End() { EndLife(); }
    void InitView() final;
    void SetTakesTouches(bool takesTouches) final;
    void ApplyLocalization(const std::string& languageCode) final;
    void Rotate(VellScreenOrientation orientation) final;
    void SwapView(AbstractWindowView& newView);
    void TakeView(AbstractWindowView& view);
    void ShowView(bool playAnimation, Action onComplete) final;
    void HideView(bool playAnimation, Action onComplete) final;
    void UnloadView() final;
    /// Runs it once, when the motion ends or is cut short.
    Action Motion(Action onEnd);

    engine::ObjectRef<AbstractWindowView> m_view;
    Action m_motion;
    bool m_isSwappingView = false;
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
