#pragma once

#include "ui/windows/NavigationStack.h"
#include "ui/windows/WindowMotion.h"

#include <stdexcept>

namespace ui
{

class AbstractWindowView;
class UiSceneSettingsBase;

/// Opens, closes and goes back between the windows of one canvas, by the type of their controllers.
class IWindowsManager : public core::IDeviceTypeProvider
{
public:
    virtual engine::EventSource<IWindowController&>& OpenWindow() = 0;
    virtual engine::EventSource<IWindowController&>& WindowClosed() = 0;
    virtual engine::EventSource<VellScreenOrientation>& OrientationChanged() = 0;
    virtual VellScreenOrientation Orientation() const = 0;

    /// Takes the back key from the manager for the window on top, until it is no longer there.
    virtual void SetOnEscape(Action onEscape) = 0;
    /// None when the key goes one step back.
    virtual Action OnEscape() const = 0;

    virtual IWindowController* GetTop() const = 0;
    virtual bool IsTopPopup() const = 0;

    template <class T>
    bool IsOpened() const
    {
        return IsOpened(WindowType::Of<T>());
    }
    template <class T>
    T& Open(bool isPopup = false)
    {
        return Open<T>(nullptr, isPopup);
    }
    template <class T>
    T& Open(Transition transition, bool isPopup = false)
    {
        return dynamic_cast<T&>(Open(WindowType::Of<T>(), std::move(transition), isPopup, {}));
    }
    template <class T, class Data>
    T& OpenWith(const Data& value, bool isPopup = false)
    {
        return OpenWith<T>(value, nullptr, isPopup);
    }
    template <class T, class Data>
    T& OpenWith(const Data& value, Transition transition, bool isPopup = false)
    {
        Data data = value;
        // A window that comes back is handed it again; an action runs once all the same.
        if constexpr (std::is_same_v<Data, Action>) data = Once(value);
        const auto deliver = [data](IWindowController& window)
        {
            auto* opened = dynamic_cast<IOpen<Data>*>(&window);
            if (!opened)
                throw std::invalid_argument("This window need to inherited from IOpen<T> class for open");
            opened->Open(data);
        };
        return dynamic_cast<T&>(Open(WindowType::Of<T>(), std::move(transition), isPopup, deliver));
    }

    /// One step; null when nothing is on top afterwards, or something still moves.
    virtual IWindowController* Back(Transition transition = nullptr) = 0;
    virtual IWindowController* Back(int count, Transition transition = nullptr) = 0;
    template <class T>
    IWindowController* BackToSelectWindow(Transition transition = nullptr)
    {
        return BackToSelectWindow(WindowType::Of<T>(), std::move(transition));
    }
    template <class T>
    bool Close(bool withOpenPrevious = true)
    {
        return Close(WindowType::Of<T>(), withOpenPrevious);
    }
    /// True only when a previous window was reopened.
    virtual bool CloseTopmost(bool withOpenPrevious = true) = 0;
    virtual void CloseAll() = 0;

    /// The view of this type for the present orientation.
    template <class T>
    T* GetView()
    {
        return dynamic_cast<T*>(GetView(TemplateType::Of<T>(), engine::ShortTypeName<T>()));
    }

    virtual void AddUiSceneSettings(std::shared_ptr<UiSceneSettingsBase> settings) = 0;
    virtual void RemoveSceneSettings(const UiSceneSettingsBase& settings) = 0;
    virtual void Unload() = 0;

    virtual IWindowController& Open(
        const WindowType& type, Transition transition, bool isPopup, const Delivery& deliver) = 0;
    virtual bool IsOpened(const WindowType& type) const = 0;
    virtual IWindowController* BackToSelectWindow(const WindowType& type, Transition transition) = 0;
    virtual bool Close(const WindowType& type, bool withOpenPrevious) = 0;
    virtual AbstractWindowView* GetView(const TemplateType& type, std::string_view name) = 0;
};

} // namespace ui
