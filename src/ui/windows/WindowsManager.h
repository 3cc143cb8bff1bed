#pragma once

#include "core/DeviceTypeProvider.h"
#include "engine/Component.h"
#include "ui/windows/IWindowsManager.h"
#include "ui/windows/UiSceneSettings.h"

namespace ui
{

class WindowControllerBase;

/// Sits on the object of a canvas and owns its windows: each controller once by its type, and each view by
/// the template that it was made from.
class WindowsManager final : public engine::Component,
                             public IWindowsManager,
                             public engine::ISizeChanged,
                             private IControllersFactory
{
public:
    /// Raised for the windows of all managers.
    struct Everywhere
    {
        /// Also for the window that is on top again once another canvas has closed its last one.
        engine::Event<WindowsManager, IWindowController&, IWindowsManager&> OpenWindow;
        engine::Event<WindowsManager, IWindowController&, IWindowsManager&> WindowClosed;
    };
    static Everywhere& OfAll();
    /// The one with the highest canvas among those that show something; null when none does.
    static WindowsManager* FindOnTop();
    /// Raises "opened" once more for the window that the player sees: something else had covered it.
    static void TellOpenedAgain();

    ~WindowsManager() override;

    using Settings = std::vector<std::shared_ptr<UiSceneSettingsBase>>;
    /// Unloads what an earlier call has left. Without a provider the device itself tells what it is.
    void Initialize(Settings settings, core::ILocalizationListener* localization,
        const core::IDeviceTypeProvider* deviceType = nullptr);
    bool IsInitialized() const { return m_isInitialized; }

    engine::EventSource<IWindowController&>& OpenWindow() override { return m_openWindow; }
    engine::EventSource<IWindowController&>& WindowClosed() override { return m_windowClosed; }
    engine::EventSource<VellScreenOrientation>& OrientationChanged() override { return m_orientationChanged; }
    VellScreenOrientation Orientation() const override { return m_orientation; }
    bool IsTablet() const override { return m_deviceType->IsTablet(); }

    void SetOnEscape(Action onEscape) override { m_escape = {std::move(onEscape), GetTop(), !GetTop()}; }
    Action OnEscape() const override;

    IWindowController* GetTop() const override { return m_stack.GetTop(); }
    bool IsTopPopup() const override { return m_stack.IsTopPopup(); }
    bool IsMoving() const { return m_stack.IsMoving(); }
    using IWindowsManager::IsOpened;
    bool IsOpened(const WindowType& type) const override { return m_stack.IsOpened(type); }
    bool IsOpened(std::string_view screenId) const { return m_stack.IsOpened(screenId); }

    using IWindowsManager::Open;
    IWindowController& Open(
        const WindowType& type, Transition transition, bool isPopup, const Delivery& deliver) override;
    IWindowController* Back(Transition transition = nullptr) override;
    IWindowController* Back(int count, Transition transition = nullptr) override;
    using IWindowsManager::BackToSelectWindow;
    IWindowController* BackToSelectWindow(const WindowType& type, Transition transition) override;
    using IWindowsManager::Close;
    bool Close(const WindowType& type, bool withOpenPrevious) override;
    bool CloseTopmost(bool withOpenPrevious = true) override;
    void CloseAll() override;

    using IWindowsManager::GetView;
    AbstractWindowView* GetView(const TemplateType& type, std::string_view name) override;

    // Every settings object is asked; true when one of them had such a template.
    template <class T>
    bool ReplacePrefab(const std::string& name, bool isTablet)
    {
        return ReplaceTemplate({TemplateKind::Prefab, TemplateType::Of<T>(), isTablet}, name);
    }
    template <class T>
    bool ReplaceView(const std::string& name, bool isTablet)
    {
        return ReplaceTemplate({TemplateKind::View, TemplateType::Of<T>(), isTablet}, name);
    }
    template <class T>
    bool ReplaceViewController(const std::string& name, bool isTablet)
    {
        return ReplaceTemplate({TemplateKind::ViewController, TemplateType::Of<T>(), isTablet}, name);
    }

    void AddUiSceneSettings(std::shared_ptr<UiSceneSettingsBase> settings) override;
    void RemoveSceneSettings(const UiSceneSettingsBase& settings) override;
    void Unload() override;

    void OnSizeChanged() override;

protected:
    void OnDestroyed() override;

private:
    bool ReplaceTemplate(const TemplateQuery& query, const std::string& name);

    struct WindowViewInstance
    {
        std::type_index Type;
        engine::ObjectRef<AbstractWindowView> Instance;
        std::string Template;
        const UiSceneSettingsBase* Settings = nullptr;
    };
    struct Window
    {
        std::type_index Type;
        engine::ObjectRef<IWindowController> Controller;
        /// Only plain controllers; the others belong to their object.
        std::unique_ptr<WindowControllerBase> Owned;
        /// Whose template its view came from.
        const UiSceneSettingsBase* Settings = nullptr;
    };
    struct Escape
    {
        Action Do;
        engine::ObjectRef<IWindowController> Window;
        /// Set while nothing was open.
        bool IsNobodys = false;
    };

    IWindowController& GetController(const WindowType& type) override;
    IWindowController* FindController(const WindowType& type) override;
    const UiSceneSettingsBase* SettingsOf(const IWindowController& controller) const override;
    void UnloadController(IWindowController& controller) override;
    void OnWindowClosed(IWindowController& controller) override;

    void MakePlain(const WindowType& type);
    void MakeFromTemplate(const WindowType& type);
    IWindowController* TellOpened(IWindowController* controller);
    void TellUncovered() const;
    void OnBack();
    void DropStaleEscape();
    void Unload(Window& window);
    void Unload(
        const std::vector<std::unique_ptr<Window>>& windows, const std::vector<WindowViewInstance>& views);

    Settings m_settings;
    core::DeviceTypeProvider m_ownDeviceType;
    const core::IDeviceTypeProvider* m_deviceType = &m_ownDeviceType;
    core::ILocalizationListener* m_localization = nullptr;
    std::vector<std::unique_ptr<Window>> m_windows;
    std::vector<WindowViewInstance> m_views;
    NavigationStack m_stack{*this};
    Escape m_escape;
    VellScreenOrientation m_orientation = VellScreenOrientation::Nothing;
    bool m_isInitialized = false;
    bool m_opensNothing = false;
    engine::Event<WindowsManager, IWindowController&> m_openWindow;
    engine::Event<WindowsManager, IWindowController&> m_windowClosed;
    engine::Event<WindowsManager, VellScreenOrientation> m_orientationChanged;
};

} // namespace ui
