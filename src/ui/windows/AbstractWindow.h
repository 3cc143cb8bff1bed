#pragma once

#include "ui/windows/IWindowsManager.h"
#include "ui/windows/WindowInput.h"

namespace ui
{

/// What all windows do alike: they come and go, have input, and follow the language and turns of the device.
class AbstractWindow : public IWindowController
{
public:
    bool IsSubscribed() const final { return m_input.IsOn(); }
    bool IsShown() const final { return m_isShown; }

    void Init(IWindowsManager& manager, core::ILocalizationListener* localization) final;
    void Subscribe() final;
    void Unsubscribe() final;
    void Show(bool playAnimation, Action onComplete) final;
    void Hide(bool beforePopup, bool playAnimation, Action onComplete) final;
    void Unload() final;

protected:
    IWindowsManager& Manager() const { return *m_manager; }
    core::ILocalizationListener* Localization() const { return m_localization; }
    VellScreenOrientation ActualWindowOrientation() const { return m_orientation; }

    virtual void OnInit() {}
    virtual void OnSubscribe() {}
    virtual void OnUnsubscribe() {}
    virtual void AfterShow() {}
    virtual void AfterHide() {}
    virtual void OnOrientationChanged(VellScreenOrientation) {}
    virtual void OnUnload() {}

    /// Mirrors the view where one reads from right to left.
    virtual void ApplyLocalization(const std::string& languageCode);
    void Localize();
    virtual void Rotate(VellScreenOrientation orientation);

    // Where those with a view beside them differ from those that are their own.

    virtual void InitView() = 0;
    virtual void SetTakesTouches(bool takesTouches) = 0;
    /// Calls `Localize` and `AfterShow` at their moments.
    virtual void ShowView(bool playAnimation, Action onComplete) = 0;
    virtual void HideView(bool playAnimation, Action onComplete) = 0;
    virtual void UnloadView() = 0;

private:
    IWindowsManager* m_manager = nullptr;
    core::ILocalizationListener* m_localization = nullptr;
    VellScreenOrientation m_orientation = VellScreenOrientation::Nothing;
    WindowInput m_input;
    bool m_isShown = false;
    bool m_isUnloaded = false;
    engine::Subscription m_localizationChanged;
    engine::Subscription m_orientationChanged;
};

} // namespace ui
