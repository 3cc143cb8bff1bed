#pragma once

#include "core/IDeviceTypeProvider.h"
#include "core/ILocalizationListener.h"
#include "engine/Object.h"
#include "native_bridge/StatusBarStyle.h"

#include <functional>
#include <memory>
#include <string>

namespace ui
{

using Action = std::function<void()>;

/// A manager's own is always Portrait or Landscape; views and templates carry masks.
enum class VellScreenOrientation
{
    Nothing = 0,
    Portrait = 1,
    Landscape = 2,
    Everything = 3,
};

inline bool Covers(VellScreenOrientation mask, VellScreenOrientation orientation)
{
    return (int(mask) & int(orientation)) != 0;
}

/// What becomes of the device's switch for several fingers while a window has input.
enum class VellUiMultiTouch
{
    Ignore = 0,
    Enabled = 1,
    Disabled = 2,
};

class IWindowsManager;
class SafeAreaBase;

/// A motion that brings a window in: it calls `showLogic` at the moment from which the window is seen, and
/// `onComplete` at its end.
class IShowAnimation
{
public:
    virtual ~IShowAnimation() = default;
    virtual void PlayShow(Action showLogic, Action onComplete) = 0;
    /// Leaves everything where it stands; neither action is called any more.
    virtual void StopShow() = 0;
};

class IHideAnimation
{
public:
    virtual ~IHideAnimation() = default;
    virtual void PlayHide(Action hideLogic, Action onComplete) = 0;
    virtual void StopHide() = 0;
};

/// Plays the change between the root elements of two windows.
class IWindowTransition
{
public:
    virtual ~IWindowTransition() = default;

    /// Calls `onComplete` once, at its end. What it returns brings it to its end at once.
    virtual Action Transition(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) = 0;
};

/// A window that receives a value when it is opened.
template <class T>
class IOpen
{
public:
    virtual ~IOpen() = default;
    virtual void Open(const T& value) = 0;
};

/// Where presses of the back key come from.
class IBackButtonListener
{
public:
    virtual ~IBackButtonListener() = default;
    virtual void SetBackClick(Action backClick) = 0;
};

/// The two halves of a window, as the manager sees them. The manager alone calls what changes its state.
class IWindowController
{
public:
    virtual ~IWindowController() = default;

    /// What the window would like to come and go with, for whoever opens and closes it. None at first.
    std::shared_ptr<IWindowTransition> DefaultOpenTransaction;
    std::shared_ptr<IWindowTransition> DefaultCloseTransaction;

    virtual VellUiMultiTouch MultiTouch() const = 0;
    virtual bool IsStatusBar() const = 0;
    virtual native_bridge::StatusBarStyle StatusBar() const = 0;
    /// Whether it has input.
    virtual bool IsSubscribed() const = 0;
    virtual bool IsShown() const = 0;
    /// Unloaded once it is closed, and made anew when it is needed again.
    virtual bool IsOneOff() const = 0;
    virtual SafeAreaBase* SafeArea() const = 0;
    /// Names the screen to the phone and to analytics.
    virtual std::string ScreenId() const = 0;
    /// The root element on screen.
    virtual engine::Object* GetView() const = 0;

    virtual void Init(IWindowsManager& manager, core::ILocalizationListener* localization) = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    /// A motion that still runs ends first, where it stands. `onComplete` runs exactly once, also when this
    /// motion is cut short.
    virtual void Show(bool playAnimation, Action onComplete) = 0;
    virtual void Hide(bool beforePopup, bool playAnimation, Action onComplete) = 0;
    virtual void EndMotion() = 0;
    virtual void Unload() = 0;
};

} // namespace ui
