#pragma once

#include "engine/ObjectRef.h"
#include "ui/windows/WindowType.h"

#include <memory>
#include <vector>

namespace ui
{

class UiSceneSettingsBase;

/// Makes and unloads windows for the stack.
class IControllersFactory
{
public:
    virtual ~IControllersFactory() = default;
    /// Throws when it can't be made.
    virtual IWindowController& GetController(const WindowType& type) = 0;
    /// Null when there is none yet.
    virtual IWindowController* FindController(const WindowType& type) = 0;
    /// Which package its template came from.
    virtual const UiSceneSettingsBase* SettingsOf(const IWindowController& controller) const = 0;
    virtual void UnloadController(IWindowController& controller) = 0;
    virtual void OnWindowClosed(IWindowController& controller) = 0;
};

using Transition = std::shared_ptr<IWindowTransition>;
/// Hands a window the data that it is opened with.
using Delivery = std::function<void(IWindowController&)>;

/// The open windows of one canvas, bottom first.
///
/// An operation changes the list and starts what leaves. `Settle`, run after each operation and each end of a
/// motion, brings the screen in line with the list: it shows the top and what lies under pop-ups alone, in
/// the list's order, and gives input to the top once nothing moves. Every call to a window may open and close
/// others.
class NavigationStack
{
public:
    explicit NavigationStack(IControllersFactory& factory) : m_factory(factory) {}

    IWindowController* GetTop() const;
    bool IsTopPopup() const { return m_top && m_top->IsPopup; }
    bool IsOpened(const WindowType& type) const;
    bool IsOpened(std::string_view screenId) const;
    /// Something is coming or going; a step back is refused meanwhile.
    bool IsMoving() const { return m_motions > 0; }

    /// `deliver` hands the window its data before it is shown; the window on top keeps what it has.
    IWindowController& Push(
        const WindowType& type, bool isPopup, Transition transition, const Delivery& deliver = {});
    IWindowController* Pop(Transition transition, bool withOpenPrevious);
    IWindowController* Pop(int count, Transition transition);
    IWindowController* BackToSelectedWindow(const WindowType& type, Transition transition);
    bool Close(const WindowType& type, bool withOpenPrevious);
    void CloseAll();
    /// Asked with null for a one-off window that was covered, and so unloaded already.
    void Unload(const std::function<bool(const IWindowController*)>& isWanted);
    /// One-off windows that were covered, and so unloaded, can't come back without their package.
    void DropUnloaded(const UiSceneSettingsBase& package);
    /// All that moves comes to its end at once.
    void EndMotions();
    /// Nothing is settled before the outermost operation ends.
    class Operation
    {
    public:
        explicit Operation(NavigationStack& stack) : m_stack(stack) { ++stack.m_depth; }
        ~Operation();
        Operation(const Operation&) = delete;

    private:
        NavigationStack& m_stack;
    };

private:
    struct Entry
    {
        engine::ObjectRef<IWindowController> Controller;
        WindowType Type;
        bool IsPopup = false;
        /// Comes in with its own motion, once there is room.
        bool ComesAnimated = false;
        /// What it was opened with, for when it is made anew, or has shown something else meanwhile.
        Delivery Deliver;
        bool IsDataReplaced = false;
        const UiSceneSettingsBase* Package = nullptr;
        enum class Closing
        {
            No,
            Alone,
            WithOpenPrevious,
        } ClosingAsked = Closing::No;
    };
    using EntryPtr = std::shared_ptr<Entry>;

    IWindowController& ControllerOf(Entry& entry);
    void Hand(Entry& entry, IWindowController& controller);
    /// A window that stands in several places shows the data of the last one.
    void Show(IWindowController& window, bool isAnimated, Action onComplete);
    /// False when its window can't be made anew: then it is out of the list.
    bool IsThere(const EntryPtr& entry);
    void Drop(const EntryPtr& entry);
    static bool Fits(const Entry& entry, const WindowType& type);
    static bool Holds(const Entry& entry, const WindowType& type);
    IWindowController* GoBackTo(EntryPtr target, Transition transition);
    void EndMotionsOf(const WindowType& type);
    void FinishClosing(const WindowType& type);
    /// Takes input and hides; others wait for it when `isInTheWay`.
    void Leave(const EntryPtr& entry, bool isAnimated, bool isInTheWay);
    /// The hooks of a window that is being shown may have closed it already.
    void LeaveIfDropped(const EntryPtr& entry);
    void Change(const EntryPtr& from, const EntryPtr& to, const Transition& transition, bool isCovered);
    void ReportClosed(const engine::ObjectRef<IWindowController>& controller);
    void UnloadOne(const engine::ObjectRef<IWindowController>& controller);
    void Settle();
    bool ShowMissing();
    void GiveInput();
    void TakeInput(IWindowController& window);
    void OrderViews();
    bool CarryOutClosing();
    /// From the top down to the first full window.
    std::vector<EntryPtr> Visible() const;

    IControllersFactory& m_factory;
    std::vector<EntryPtr> m_list;
    EntryPtr m_top;
    /// To whom the stack gave it: such a window may switch its own input off for a while.
    engine::ObjectRef<IWindowController> m_withInput;
    Action m_endTransition;
    int m_depth = 0;
    int m_motions = 0;
    int m_inTheWay = 0;
    bool m_isSettling = false;
    bool m_isUnsettled = false;
};

} // namespace ui
