#include "ui/windows/WindowsManager.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/canvas/Layout.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/CanvasScalerUtil.h"

#include <fmt/format.h>

namespace ui
{

namespace
{

VellScreenOrientation OrientationOfScreen()
{
    const bool isLandscape = engine::Host::Current().State<engine::Screen>().IsLandscape();
    return isLandscape ? VellScreenOrientation::Landscape : VellScreenOrientation::Portrait;
}

} // namespace

WindowsManager::Everywhere& WindowsManager::OfAll()
{
    return engine::Host::Current().State<Everywhere>();
}

WindowsManager::~WindowsManager() = default;

void WindowsManager::Initialize(
    Settings settings, core::ILocalizationListener* localization, const core::IDeviceTypeProvider* deviceType)
{
    Unload();
    m_orientation = OrientationOfScreen();
    m_settings = std::move(settings);
    m_localization = localization;
    m_deviceType = deviceType ? deviceType : &m_ownDeviceType;
    if (auto* listener = Owner().Find<IBackButtonListener>()) listener->SetBackClick([this] { OnBack(); });
    m_isInitialized = true;
}

void WindowsManager::OnSizeChanged()
{
    const VellScreenOrientation orientation = OrientationOfScreen();
    if (orientation == m_orientation) return;

    m_orientation = orientation;
    if (auto* scaler = Owner().Find<CanvasScalerUtil>()) scaler->ApplyDefaultReferenceResolution();
    engine::RebuildLayout(Owner());
    engine::UpdateLayouts();
    const NavigationStack::Operation operation(m_stack);
    m_stack.EndMotions();
    m_orientationChanged.Raise(orientation);
}

void WindowsManager::OnBack()
{
    const Action onEscape = m_onEscape; // it may replace itself
    if (onEscape)
        onEscape();
    else
        Back();
}

IWindowController* WindowsManager::TellOpened(IWindowController* controller)
{
    const engine::ObjectRef<IWindowController> opened = controller;
    if (opened) m_openWindow.Raise(*opened);
    if (opened) OfAll().OpenWindow.Raise(*opened, *this);
    return opened.Get();
}

IWindowController& WindowsManager::Open(const WindowType& type, Transition transition, bool isPopup,
    const std::function<void(IWindowController&)>& deliver)
{
    m_onEscape = nullptr;
    IWindowController& controller = m_stack.Push(type, isPopup, std::move(transition), deliver);
    TellOpened(&controller);
    return controller;
}

IWindowController* WindowsManager::Back(Transition transition)
{
    m_onEscape = nullptr;
    return TellOpened(m_stack.Pop(std::move(transition), true));
}

IWindowController* WindowsManager::Back(int count, Transition transition)
{
    m_onEscape = nullptr;
    if (!GetTop()) return nullptr;
    return TellOpened(m_stack.Pop(count, std::move(transition)));
}

IWindowController* WindowsManager::BackToSelectWindow(const WindowType& type, Transition transition)
{
    m_onEscape = nullptr;
    return TellOpened(m_stack.BackToSelectedWindow(type, std::move(transition)));
}

bool WindowsManager::Close(const WindowType& type, bool withOpenPrevious)
{
    m_onEscape = nullptr;
    return m_stack.Close(type, withOpenPrevious);
}

bool WindowsManager::CloseTopmost(bool withOpenPrevious)
{
    m_onEscape = nullptr;
    return m_stack.Pop(nullptr, withOpenPrevious) != nullptr;
}

void WindowsManager::CloseAll()
{
    m_onEscape = nullptr;
    m_stack.CloseAll();
}

IWindowController* WindowsManager::FindController(const WindowType& type)
{
    const auto window = std::ranges::find_if(
        m_windows, [&](const auto& other) { return other->Type == type.Id && other->Controller; });
    return window == m_windows.end() ? nullptr : (*window)->Controller.Get();
}

IWindowController& WindowsManager::GetController(const WindowType& type)
{
    if (IWindowController* known = FindController(type)) return *known;

    type.Make ? MakePlain(type) : MakeFromTemplate(type);
    return *FindController(type);
}

void WindowsManager::MakePlain(const WindowType& type)
{
    auto made = type.Make();
    auto* plain = dynamic_cast<WindowControllerBase*>(made.get());
    if (!plain)
        throw std::invalid_argument(fmt::format("[VellUI] {} not implements IWindowController", type.Name));

    made.release();
    auto window =
        std::make_unique<Window>(Window{type.Id, *plain, std::unique_ptr<WindowControllerBase>(plain)});
    plain->Init(*this, m_localization);
    window->Settings = m_lastSettings;
    m_windows.push_back(std::move(window));
}

void WindowsManager::MakeFromTemplate(const WindowType& type)
{
    const TemplateType wanted{type.Id, type.IsPart};
    for (const auto& settings : m_settings)
    {
        const std::string name = settings ? settings->GetViewController(wanted, IsTablet()) : "";
        if (name.empty()) continue;

        engine::Object& object = engine::MakeFromTemplate(name, Owner());
        object.SetActive(false);
        for (IWindowController* controller : object.FindAll<IWindowController>())
            if (type.Holds(*controller))
            {
                controller->Init(*this, m_localization);
                m_windows.push_back(
                    std::make_unique<Window>(Window{type.Id, *controller, nullptr, settings.get()}));
                return;
            }
    }
    engine::LogError(fmt::format("[VellUI] No prefab of type: {}", type.Name));
    throw std::runtime_error(fmt::format("The window {} can't be made", type.Name));
}

AbstractWindowView* WindowsManager::GetView(
    std::type_index type, std::string_view name, bool (*isOne)(const engine::Component&))
{
    std::string found;
    for (const auto& settings : m_settings)
    {
        if (settings) found = settings->GetView({type, isOne}, IsTablet(), m_orientation);
        m_lastSettings = settings.get();
        if (!found.empty()) break;
    }
    if (found.empty())
    {
        engine::LogError(fmt::format(
            "[VellUI] No prefab of type: {0} for orientation: {1}", name, engine::NameOf(m_orientation)));
        return nullptr;
    }

    std::erase_if(m_views, [](const WindowViewInstance& view) { return !view.Instance; });
    for (const WindowViewInstance& view : m_views)
        if (view.Type == type && view.Template == found) return view.Instance.Get();

    engine::Object& object = engine::MakeFromTemplate(found, Owner());
    for (AbstractWindowView* view : object.FindAll<AbstractWindowView>())
        if (isOne(*view))
        {
            m_views.push_back({type, *view, found});
            view->Init();
            // A new view is not seen before its window is shown.
            view->Hide(false, nullptr);
            view->Unsubscribe();
            return view;
        }
    return nullptr;
}

void WindowsManager::OnWindowClosed(IWindowController& controller)
{
    const engine::ObjectRef<IWindowController> closed = controller;
    m_windowClosed.Raise(controller);
    if (closed) OfAll().WindowClosed.Raise(*closed, *this);
}

void WindowsManager::Free(std::unique_ptr<WindowControllerBase> controller)
{
    if (!controller) return;

    controller->End();
    GetHost().FreeLater(std::move(controller));
}

void WindowsManager::UnloadController(IWindowController& controller)
{
    const auto found = std::ranges::find_if(
        m_windows, [&](const auto& window) { return window->Controller.Get() == &controller; });
    if (found == m_windows.end()) return controller.Unload();

    auto window = std::move(*found);
    m_windows.erase(found);
    std::erase_if(m_views, [&](const WindowViewInstance& view)
        { return view.Instance && &view.Instance->Owner() == controller.GetView(); });
    controller.Unload();
    Free(std::move(window->Owned));
}

void WindowsManager::AddUiSceneSettings(std::shared_ptr<UiSceneSettingsBase> settings)
{
    if (std::ranges::find(m_settings, settings) == m_settings.end())
        m_settings.push_back(std::move(settings));
}

void WindowsManager::RemoveSceneSettings(const UiSceneSettingsBase& settings)
{
    const auto place = std::ranges::find(m_settings, &settings, &std::shared_ptr<UiSceneSettingsBase>::get);
    if (place == m_settings.end()) return;

    const auto kept = *place;
    m_settings.erase(place);
    m_onEscape = nullptr;
    std::vector<engine::ObjectRef<IWindowController>> unloaded;
    for (const auto& window : m_windows)
        if (window->Settings == kept.get()) unloaded.push_back(window->Controller);
    for (const auto& controller : unloaded)
    {
        if (controller) m_stack.Unload(*controller);
        if (controller) UnloadController(*controller);
    }
}

void WindowsManager::Unload()
{
    m_onEscape = nullptr;
    m_stack.Unload();
    for (auto& window : std::exchange(m_windows, {}))
    {
        if (window->Controller) window->Controller->Unload();
        Free(std::move(window->Owned));
    }
    for (const WindowViewInstance& view : std::exchange(m_views, {}))
        if (view.Instance) view.Instance->Unload();
}

void WindowsManager::OnDestroyed()
{
    Unload();
}

} // namespace ui

template struct engine::Registered<ui::WindowsManager>;
