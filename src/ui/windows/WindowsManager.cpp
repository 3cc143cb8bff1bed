#include "ui/windows/WindowsManager.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layout.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/CanvasScalerUtil.h"
#include "ui/windows/WindowMotion.h"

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

template <class T, class IsWanted>
std::vector<T> TakeOut(std::vector<T>& from, IsWanted isWanted)
{
    const auto wanted = std::stable_partition(from.begin(), from.end(), std::not_fn(isWanted));
    std::vector<T> taken(std::make_move_iterator(wanted), std::make_move_iterator(from.end()));
    from.erase(wanted, from.end());
    return taken;
}

} // namespace

WindowsManager::Everywhere& WindowsManager::OfAll()
{
    return engine::Host::Current().State<Everywhere>();
}

WindowsManager* WindowsManager::FindOnTop()
{
    const auto orderOf = [](const WindowsManager& windows)
    {
        const auto* canvas = windows.Owner().Find<engine::Canvas>();
        return canvas ? canvas->Order() : 0;
    };
    WindowsManager* onTop = nullptr;
    for (engine::Object* root : engine::Host::Current().Scenes().Roots())
        for (auto* windows : root->FindAllBelow<WindowsManager>())
            if (windows->GetTop() && (!onTop || orderOf(*windows) >= orderOf(*onTop))) onTop = windows;
    return onTop;
}

void WindowsManager::TellOpenedAgain()
{
    if (WindowsManager* onTop = FindOnTop()) onTop->TellOpened(onTop->GetTop());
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

Action WindowsManager::OnEscape() const
{
    const IWindowController* top = GetTop();
    const bool isForTop = top ? m_escape.Window == top : m_escape.IsNobodys;
    return isForTop ? m_escape.Do : nullptr;
}

void WindowsManager::DropStaleEscape()
{
    if (!OnEscape()) m_escape = {};
}

void WindowsManager::OnBack()
{
    if (const Action onEscape = OnEscape())
        onEscape();
    else
        Back();
}

IWindowController* WindowsManager::TellOpened(IWindowController* controller)
{
    const engine::ObjectRef<IWindowController> opened = controller;
    DropStaleEscape();
    if (opened) Attempt([&] { m_openWindow.Raise(*opened); });
    if (opened) Attempt([&] { OfAll().OpenWindow.Raise(*opened, *this); });
    return opened.Get();
}

/// Back key, advertisements and the board follow the window that was opened last.
void WindowsManager::TellUncovered() const
{
    if (!GetTop()) TellOpenedAgain();
}

IWindowController& WindowsManager::Open(
    const WindowType& type, Transition transition, bool isPopup, const Delivery& deliver)
{
    IWindowController& controller = m_stack.Push(type, isPopup, std::move(transition), deliver);
    TellOpened(&controller);
    TellUncovered(); // showing it may have opened another manager's window in its place
    return controller;
}

IWindowController* WindowsManager::Back(Transition transition)
{
    if (!GetTop()) return nullptr;
    IWindowController* previous = TellOpened(m_stack.Pop(std::move(transition), true));
    TellUncovered();
    return previous;
}

IWindowController* WindowsManager::Back(int count, Transition transition)
{
    if (!GetTop()) return nullptr;
    IWindowController* previous = TellOpened(m_stack.Pop(count, std::move(transition)));
    TellUncovered();
    return previous;
}

IWindowController* WindowsManager::BackToSelectWindow(const WindowType& type, Transition transition)
{
    return TellOpened(m_stack.BackToSelectedWindow(type, std::move(transition)));
}

bool WindowsManager::Close(const WindowType& type, bool withOpenPrevious)
{
    const bool isFound = m_stack.Close(type, withOpenPrevious);
    DropStaleEscape();
    if (isFound) TellUncovered();
    return isFound;
}

bool WindowsManager::CloseTopmost(bool withOpenPrevious)
{
    if (!GetTop()) return false;
    const bool isReopened = m_stack.Pop(nullptr, withOpenPrevious) != nullptr;
    DropStaleEscape();
    TellUncovered();
    return isReopened;
}

void WindowsManager::CloseAll()
{
    const bool hadTop = GetTop() != nullptr;
    m_stack.CloseAll(); // also what was left when the top closed alone
    DropStaleEscape();
    if (hadTop) TellUncovered();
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
    if (m_opensNothing) throw std::logic_error("[VellUI] All windows are being unloaded");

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

AbstractWindowView* WindowsManager::GetView(const TemplateType& type, std::string_view name)
{
    std::string found;
    const UiSceneSettingsBase* from = nullptr;
    for (const auto& settings : m_settings)
    {
        if (settings) found = settings->GetView(type, IsTablet(), m_orientation);
        from = settings.get();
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
        if (view.Type == type.Id && view.Template == found) return view.Instance.Get();

    engine::Object& object = engine::MakeFromTemplate(found, Owner());
    for (AbstractWindowView* view : object.FindAll<AbstractWindowView>())
        if (type.IsOne(*view))
        {
            m_views.push_back({type.Id, *view, found, from});
            view->Init();
            // A new view is not seen before its window is shown.
            view->Hide(false, nullptr);
            view->Unsubscribe();
            return view;
        }
    return nullptr;
}

bool WindowsManager::ReplaceTemplate(const TemplateQuery& query, const std::string& name)
{
    bool isReplaced = false;
    for (const auto& settings : m_settings)
        if (settings && settings->Replace(query, name)) isReplaced = true;
    return isReplaced;
}

void WindowsManager::OnWindowClosed(IWindowController& controller)
{
    const engine::ObjectRef<IWindowController> closed = controller;
    Attempt([&] { m_windowClosed.Raise(controller); });
    if (closed) Attempt([&] { OfAll().WindowClosed.Raise(*closed, *this); });
}

const UiSceneSettingsBase* WindowsManager::SettingsOf(const IWindowController& controller) const
{
    for (const WindowViewInstance& view : m_views)
        if (view.Instance && &view.Instance->Owner() == controller.GetView()) return view.Settings;
    for (const auto& window : m_windows)
        if (window->Controller.Get() == &controller) return window->Settings;
    return nullptr;
}

void WindowsManager::Unload(Window& window)
{
    // An operation that is under way may have taken it from the row, and not hidden it yet.
    const auto& controller = window.Controller;
    if (controller) controller->Unsubscribe();
    if (controller && controller->IsShown()) controller->Hide(false, false, nullptr);
    if (controller) controller->Unload();
    if (!window.Owned) return;

    window.Owned->End();
    GetHost().FreeLater(std::move(window.Owned));
}

void WindowsManager::Unload(
    const std::vector<std::unique_ptr<Window>>& windows, const std::vector<WindowViewInstance>& views)
{
    for (const auto& window : windows)
        Unload(*window);
    for (const WindowViewInstance& view : views)
        if (view.Instance) view.Instance->Unload();
}

void WindowsManager::UnloadController(IWindowController& controller)
{
    const auto found = std::ranges::find_if(
        m_windows, [&](const auto& window) { return window->Controller.Get() == &controller; });
    if (found == m_windows.end()) return controller.Unload();

    // Out of the books first: who needs such a window from now on gets a new one.
    const auto window = std::move(*found);
    m_windows.erase(found);
    std::erase_if(m_views, [&](const WindowViewInstance& view)
        { return view.Instance && &view.Instance->Owner() == controller.GetView(); });
    Unload(*window);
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

    const auto removed = *place;
    m_settings.erase(place);
    const NavigationStack::Operation operation(m_stack);
    m_stack.EndMotions();
    for (const auto& window : m_windows)
        if (window->Controller) window->Settings = SettingsOf(*window->Controller);
    const auto windows =
        TakeOut(m_windows, [&](const auto& window) { return window->Settings == removed.get(); });
    const auto views = TakeOut(m_views, [&](const auto& view) { return view.Settings == removed.get(); });
    m_stack.Unload(
        [&](const IWindowController* controller)
        {
            return controller && std::ranges::any_of(windows,
                                     [&](const auto& window) { return window->Controller == controller; });
        });
    m_stack.DropUnloaded(*removed);
    Unload(windows, views);
    DropStaleEscape();
}

void WindowsManager::Unload()
{
    constexpr int MostRounds = 8;
    const NavigationStack::Operation operation(m_stack); // meanwhile nothing comes in
    // What hooks open goes, too. In the end those are stopped who would open another each time.
    for (int round = 0; !m_windows.empty() || !m_views.empty(); ++round)
    {
        m_opensNothing = round >= MostRounds;
        m_stack.EndMotions();
        const auto windows = std::exchange(m_windows, {});
        const auto views = std::exchange(m_views, {});
        m_stack.Unload([](const IWindowController*) { return true; });
        Unload(windows, views);
    }
    m_opensNothing = false;
    m_escape = {};
}

void WindowsManager::OnDestroyed()
{
    Unload();
}

} // namespace ui

template struct engine::Registered<ui::WindowsManager>;
