#include "ui/windows/NavigationStack.h"

#include "ui/windows/TransitionBehaviours.h"
#include "ui/windows/WindowMotion.h"

#include "engine/Host.h"
#include "engine/canvas/FadingPainter.h"

#include <fmt/format.h>

namespace ui
{

NavigationStack::Operation::~Operation()
{
    --m_stack.m_depth;
    engine::Host::Current().Guard([&] { m_stack.Settle(); });
}

IWindowController* NavigationStack::GetTop() const
{
    return m_top ? m_top->Controller.Get() : nullptr;
}

bool NavigationStack::Holds(const Entry& entry, const WindowType& type)
{
    return entry.Controller && type.Holds(*entry.Controller);
}

bool NavigationStack::Fits(const Entry& entry, const WindowType& type)
{
    if (entry.Controller) return type.Holds(*entry.Controller);
    if (entry.Type.Id == type.Id) return true;
    // An unloaded window: a fresh one, never shown, tells what it is.
    return entry.Type.Make && type.Holds(*entry.Type.Make());
}

bool NavigationStack::IsOpened(const WindowType& type) const
{
    return std::ranges::any_of(m_list, [&](const EntryPtr& entry) { return Holds(*entry, type); });
}

bool NavigationStack::IsOpened(std::string_view screenId) const
{
    return std::ranges::any_of(m_list, [&](const EntryPtr& entry)
        { return entry->Controller && entry->Controller->ScreenId() == screenId; });
}

IWindowController& NavigationStack::ControllerOf(Entry& entry)
{
    if (entry.Controller) return *entry.Controller;

    IWindowController& made = m_factory.GetController(entry.Type);
    Hand(entry, made);
    entry.Controller = made;
    return made;
}

void NavigationStack::Hand(Entry& entry, IWindowController& controller)
{
    if (!entry.Deliver) return;

    for (const EntryPtr& other : m_list)
        if (other->Controller.Get() == &controller) other->IsDataReplaced = true;
    entry.IsDataReplaced = false;
    entry.Deliver(controller);
}

void NavigationStack::Show(IWindowController& window, bool isAnimated, Action onComplete)
{
    const engine::ObjectRef<IWindowController> kept = window;
    if (!window.IsShown()) window.EndMotion(); // until then it needs the data that it has
    const auto last = std::ranges::find_if(m_list.rbegin(), m_list.rend(),
        [&](const EntryPtr& entry) { return kept && entry->Controller == kept; });
    if (last != m_list.rend() && (*last)->IsDataReplaced && !window.IsShown())
        Attempt([&, entry = *last] { Hand(*entry, window); });
    if (kept)
        window.Show(isAnimated, std::move(onComplete));
    else if (onComplete)
        onComplete();
}

bool NavigationStack::IsThere(const EntryPtr& entry)
{
    bool isThere = true;
    Attempt([&] { ControllerOf(*entry); },
        [&]
        {
            isThere = false;
            Drop(entry);
        });
    return isThere;
}

void NavigationStack::Drop(const EntryPtr& entry)
{
    std::erase(m_list, entry);
    if (m_top == entry) m_top = m_list.empty() ? nullptr : m_list.back();
}

IWindowController& NavigationStack::Push(
    const WindowType& type, bool isPopup, Transition transition, const Delivery& deliver)
{
    const Operation operation(*this);
    EndMotionsOf(type);
    FinishClosing(type);

    const auto found =
        std::ranges::find_if(m_list, [&](const EntryPtr& entry) { return Holds(*entry, type); });
    IWindowController& controller =
        found != m_list.end() ? *(*found)->Controller : m_factory.GetController(type);
    if (deliver && GetTop() == &controller) return controller;

    const auto entry = std::make_shared<Entry>(Entry{.Controller = controller,
        .Type = type,
        .IsPopup = isPopup,
        .Deliver = deliver,
        .Package = m_factory.SettingsOf(controller)});
    Hand(*entry, controller);
    const EntryPtr old = m_top;
    entry->ComesAnimated = !transition || (old && isPopup);
    const engine::ObjectRef<IWindowController> kept = controller;
    m_list.push_back(entry);
    m_top = entry;
    if (auto* view = controller.IsShown() ? controller.GetView() : nullptr)
        if (auto* sheet = view->Find<ModalWindowBehaviour>()) sheet->StandInFront();
    if (!old) return controller;

    if (transition)
        Change(old, entry, transition, isPopup);
    else if (isPopup)
    {
        const auto covered = old->Controller;
        if (covered) TakeInput(*covered);
        if (covered && covered->IsShown()) covered->Hide(true, false, nullptr);
    }
    else
    {
        if (auto* view = controller.GetView()) view->SetAsFirstSibling();
        Leave(old, true, true);
    }
    return kept ? *kept : ControllerOf(*entry);
}

void NavigationStack::Leave(const EntryPtr& entry, bool isAnimated, bool isInTheWay)
{
    const auto controller = entry->Controller;
    if (!controller) return;

    ++m_motions;
    m_inTheWay += isInTheWay;
    const Action done = Once(
        [this, controller, isInTheWay]
        {
            const Operation operation(*this);
            --m_motions;
            m_inTheWay -= isInTheWay;
            ReportClosed(controller);
        });
    Attempt(
        [&]
        {
            TakeInput(*controller);
            if (controller)
                controller->Hide(false, isAnimated, done);
            else
                done();
        },
        done);
}

void NavigationStack::LeaveIfDropped(const EntryPtr& entry)
{
    const auto& controller = entry->Controller;
    const auto isSame = [&](const EntryPtr& other) { return other->Controller == controller; };
    if (controller && controller->IsShown() && std::ranges::none_of(m_list, isSame))
        Leave(entry, false, false);
}

void NavigationStack::Change(
    const EntryPtr& from, const EntryPtr& to, const Transition& transition, bool isCovered)
{
    const auto oldWindow = from->Controller;
    if (oldWindow) TakeInput(*oldWindow);
    // Losing its input, the old window may have unloaded all of them.
    const bool isInList = std::ranges::find(m_list, to) != m_list.end();
    if (isInList && IsThere(to)) Show(*to->Controller, false, nullptr);
    LeaveIfDropped(to);
    EndMotions(); // one that a hook has begun meanwhile
    engine::Object* const oldView = oldWindow ? oldWindow->GetView() : nullptr;
    engine::Object* const newView = to->Controller ? to->Controller->GetView() : nullptr;
    // The new window's own hooks may have opened another meanwhile. And one that is opened over itself has
    // nothing to slide over.
    const bool isStillWanted =
        m_top == to && oldView && newView && oldView != newView && oldWindow->IsShown();

    ++m_motions;
    ++m_inTheWay;
    const Action done = Once(
        [this, from, isCovered]
        {
            const Operation operation(*this);
            --m_motions;
            --m_inTheWay;
            const auto controller = from->Controller;
            if (!controller) return;
            if (isCovered)
                controller->Hide(true, false, nullptr);
            else if (m_top != from)
                Leave(from, false, false);
        });
    if (!isStillWanted) return done();

    const Action ended = Once(
        [this, done]
        {
            m_endTransition = nullptr;
            done();
        });
    const auto endNow = std::make_shared<Action>();
    m_endTransition = [endNow, ended]
    {
        if (*endNow) Attempt(*endNow);
        ended();
    };
    Attempt([&] { *endNow = transition->Transition(*oldView, *newView, ended); }, ended);
}

void NavigationStack::ReportClosed(const engine::ObjectRef<IWindowController>& controller)
{
    if (!controller) return;

    m_factory.OnWindowClosed(*controller);
    if (!controller || !controller->IsOneOff()) return;

    for (const EntryPtr& entry : m_list)
        if (entry->Controller == controller) entry->Controller = nullptr;
    m_factory.UnloadController(*controller);
}

IWindowController* NavigationStack::Pop(Transition transition, bool withOpenPrevious)
{
    if (IsMoving() || !m_top) return nullptr;

    const Operation operation(*this);
    const EntryPtr old = m_top;
    const auto place = std::ranges::find(m_list, old);
    const bool reopens = withOpenPrevious && m_list.size() > 1;
    m_top = reopens ? *std::prev(place) : nullptr;
    m_list.erase(place);
    if (!reopens)
    {
        Leave(old, true, false);
        return nullptr;
    }

    EntryPtr top = m_top;
    while (top && !IsThere(top))
        top = m_top;
    if (!top)
    {
        Leave(old, true, false);
        return nullptr;
    }
    const auto shown = top->Controller;
    top->ComesAnimated = !old->IsPopup;
    if (transition)
        Change(old, top, transition, false);
    else
    {
        // What a pop-up covered is still seen: it comes back at once.
        if (old->IsPopup && shown) Show(*shown, false, nullptr);
        Leave(old, true, !old->IsPopup);
    }
    return shown.Get();
}

IWindowController* NavigationStack::Pop(int count, Transition transition)
{
    if (int(m_list.size()) < count)
    {
        engine::LogError(
            fmt::format("[NavigationStack] Pop with count error : count in list : {0}, count : {1}",
                m_list.size(), count));
        return nullptr;
    }
    if (!m_top || count < 1) return GetTop();
    if (m_list.size() == 1) return Pop(std::move(transition), true);

    const std::size_t target = std::max(0, int(m_list.size()) - count - 1);
    return GoBackTo(m_list[target], std::move(transition));
}

IWindowController* NavigationStack::BackToSelectedWindow(const WindowType& type, Transition transition)
{
    if (!m_top) return nullptr;

    if (Fits(*m_top, type)) engine::LogError("Attempt to return to the top window");
    const auto target = std::ranges::find_if(
        m_list.rbegin(), m_list.rend(), [&](const EntryPtr& entry) { return Fits(*entry, type); });
    if (target == m_list.rend())
    {
        engine::LogError("No window in navigation stack");
        return nullptr;
    }
    return GoBackTo(*target, std::move(transition));
}

IWindowController* NavigationStack::GoBackTo(EntryPtr target, Transition transition)
{
    const Operation operation(*this);
    EndMotions();
    const auto place = std::ranges::find(m_list, target);
    if (place == m_list.end() || !m_top) return GetTop();

    const EntryPtr old = m_top;
    const std::vector<EntryPtr> dropped(std::next(place), m_list.end());
    m_list.erase(std::next(place), m_list.end());
    m_top = target;
    target->ComesAnimated = true;
    for (auto entry = dropped.rbegin(); entry != dropped.rend(); ++entry)
        if (*entry != old && (*entry)->Controller != old->Controller &&
            (*entry)->Controller != target->Controller)
            Leave(*entry, false, false);

    // The hooks of those that went may have opened another window meanwhile.
    if (transition && old != target && m_top == target)
        Change(old, target, transition, false);
    else
        Leave(old, true, true);
    return GetTop();
}

bool NavigationStack::Close(const WindowType& type, bool withOpenPrevious)
{
    if (m_list.empty()) return false;

    if (m_top && Fits(*m_top, type))
    {
        // Once it has come in, and nothing moves any more, it goes.
        if (IsMoving())
            m_top->ClosingAsked = withOpenPrevious ? Entry::Closing::WithOpenPrevious : Entry::Closing::Alone;
        else
            Pop(nullptr, withOpenPrevious);
        return true;
    }

    const auto found = std::ranges::find_if(
        m_list.rbegin(), m_list.rend(), [&](const EntryPtr& entry) { return Holds(*entry, type); });
    if (found == m_list.rend()) return false;

    const Operation operation(*this);
    const EntryPtr entry = *found;
    m_list.erase(std::next(found).base());
    Leave(entry, true, false);
    return true;
}

void NavigationStack::CloseAll()
{
    const Operation operation(*this);
    EndMotions();
    // What hooks open meanwhile stays.
    auto closing = std::exchange(m_list, {});
    m_top = nullptr;
    while (!closing.empty())
    {
        const EntryPtr entry = closing.back();
        std::erase_if(closing, [&](const EntryPtr& other) { return other->Type.Id == entry->Type.Id; });
        Leave(entry, false, false);
    }
}

void NavigationStack::UnloadOne(const engine::ObjectRef<IWindowController>& controller)
{
    if (controller) TakeInput(*controller);
    if (controller) controller->Hide(false, false, nullptr);
    if (!controller) return;

    IWindowController& unloaded = *controller;
    m_factory.OnWindowClosed(unloaded);
    if (controller) controller->Unload();
}

void NavigationStack::Unload(const std::function<bool(const IWindowController*)>& isWanted)
{
    const Operation operation(*this);
    // Out of the row first: what hooks open meanwhile is new.
    const auto firstWanted = std::stable_partition(m_list.begin(), m_list.end(),
        [&](const EntryPtr& entry) { return !isWanted(entry->Controller.Get()); });
    const std::vector unloading(firstWanted, m_list.end());
    m_list.erase(firstWanted, m_list.end());
    if (std::ranges::find(unloading, m_top) != unloading.end()) m_top = nullptr;
    EndMotions();
    for (auto entry = unloading.rbegin(); entry != unloading.rend(); ++entry)
        UnloadOne((*entry)->Controller);
}

void NavigationStack::DropUnloaded(const UiSceneSettingsBase& package)
{
    const Operation operation(*this);
    for (const EntryPtr& entry : std::vector(m_list))
        if (!entry->Controller && entry->Package == &package) Drop(entry);
}

void NavigationStack::EndMotions()
{
    if (const Action end = std::exchange(m_endTransition, nullptr)) end();
}

void NavigationStack::EndMotionsOf(const WindowType& type)
{
    EndMotions();
    if (IWindowController* window = m_factory.FindController(type)) window->EndMotion();
}

void NavigationStack::FinishClosing(const WindowType& type)
{
    const auto asked = std::ranges::find_if(m_list, [&](const EntryPtr& entry)
        { return entry->ClosingAsked != Entry::Closing::No && Holds(*entry, type); });
    if (asked == m_list.end()) return;

    const EntryPtr entry = *asked;
    Drop(entry);
    Leave(entry, false, false);
}

std::vector<NavigationStack::EntryPtr> NavigationStack::Visible() const
{
    std::vector<EntryPtr> visible;
    if (!m_top) return visible;

    for (auto entry = m_list.rbegin(); entry != m_list.rend(); ++entry)
    {
        visible.push_back(*entry);
        if (!(*entry)->IsPopup) break;
    }
    std::ranges::reverse(visible);
    return visible;
}

void NavigationStack::Settle()
{
    m_isUnsettled = true;
    if (m_depth > 0 || m_isSettling) return;

    m_isSettling = true;
    const std::unique_ptr<bool, void (*)(bool*)> end(
        &m_isSettling, [](bool* isSettling) { *isSettling = false; });
    while (std::exchange(m_isUnsettled, false))
    {
        if (m_inTheWay > 0) break;
        if (ShowMissing()) continue;

        OrderViews();
        if (IsMoving()) break;
        if (CarryOutClosing()) continue;
        GiveInput();
    }
}

void NavigationStack::GiveInput()
{
    IWindowController* const top = GetTop();
    for (const EntryPtr& entry : std::vector(m_list))
        if (entry->Controller && entry->Controller.Get() != top && entry->Controller->IsSubscribed())
            TakeInput(*entry->Controller);
    if (!top || top != GetTop() || m_withInput == top) return;

    m_withInput = top;
    top->Subscribe();
}

void NavigationStack::TakeInput(IWindowController& window)
{
    if (m_withInput == &window) m_withInput = nullptr;
    window.Unsubscribe();
}

bool NavigationStack::ShowMissing()
{
    for (const EntryPtr& entry : Visible())
    {
        if (!IsThere(entry)) return true;

        IWindowController& window = *entry->Controller;
        if (window.IsShown()) continue;

        // A whole screen that no transition brings.
        if (!entry->IsPopup) engine::Host::Current().State<engine::PictureFade>().IsWanted = true;
        ++m_motions;
        const bool isAnimated = entry == m_top && std::exchange(entry->ComesAnimated, false);
        const Action done = Once(
            [this]
            {
                --m_motions;
                Settle();
            });
        Attempt([&] { Show(window, isAnimated, done); }, done);
        LeaveIfDropped(entry);
        return true;
    }
    return false;
}

void NavigationStack::OrderViews()
{
    int last = -1;
    for (auto entry = m_list.begin(); entry != m_list.end(); ++entry)
    {
        const auto& controller = (*entry)->Controller;
        engine::Object* view = controller && controller->IsShown() ? controller->GetView() : nullptr;
        const auto isSame = [&](const EntryPtr& other) { return other->Controller == controller; };
        if (!view || std::any_of(std::next(entry), m_list.end(), isSame)) continue; // its last place counts

        if (view->SiblingIndex() < last) view->SetAsLastSibling();
        last = view->SiblingIndex();
    }
}

bool NavigationStack::CarryOutClosing()
{
    const auto asked = std::ranges::find_if(
        m_list, [](const EntryPtr& entry) { return entry->ClosingAsked != Entry::Closing::No; });
    if (asked == m_list.end()) return false;

    const EntryPtr entry = *asked;
    const bool opensPrevious =
        std::exchange(entry->ClosingAsked, Entry::Closing::No) == Entry::Closing::WithOpenPrevious;
    if (entry == m_top)
        Pop(nullptr, opensPrevious);
    else
    {
        const Operation operation(*this);
        m_list.erase(asked);
        Leave(entry, true, false);
    }
    return true;
}

} // namespace ui
