/*
 * Drives the game frame by frame and controls when destroyed things lose their memory. Frame runs
 * the stages, component callbacks and routines in a fixed order. Whatever is destroyed on the way
 * is only buried; its last callbacks run first, and Clean frees the memory once nothing is left to
 * finish. Callbacks may therefore create and destroy while lists are being walked.
 */
#include "engine/Host.h"

#include <stdexcept>

namespace engine
{

namespace
{

std::atomic<Host*> HostRunning = nullptr;

} // namespace

Host& Host::Current()
{
    Host* host = HostRunning;
    if (!host) throw std::logic_error("No host is running");
    return *host;
}

Host* Host::TryCurrent()
{
    return HostRunning;
}

Host::Host(Clock& clock, Settings settings)
    : m_clock(clock), m_lastSeconds(clock.Seconds()), m_gameChance(settings.Seed),
      m_showChance(settings.Seed ^ 0x5E3D'5CE9'E5EE'D5ED), m_scenes(*this)
{
    Host* none = nullptr;
    // Only one host can take the empty place. A second one throws here, and as its destructor then
    // does not run, the first stays registered.
    if (!HostRunning.compare_exchange_strong(none, this)) throw std::logic_error("A host is running already");
    m_scenes.Begin();
}

// Quitting callbacks run while the scenes still stand, and the states go after all objects. The
// pointer is cleared last, so that destructors can still ask for Current.
Host::~Host()
{
    QuitNow();
    m_scenes.UnloadAll();
    Clean();
    // Each turn frees one state. A state made by the end of another lands at the back and is taken
    // next.
    while (const auto last = TakeLastState())
        ;
    HostRunning = nullptr;
}

std::shared_ptr<void> Host::TakeLastState()
{
    std::lock_guard lock(m_statesMutex);
    if (m_stateOrder.empty()) return nullptr;

    const auto last = std::move(m_stateOrder.back());
    m_stateOrder.pop_back();
    // The map holds a second reference, which would otherwise keep the state alive after the
    // caller lets go.
    std::erase_if(m_states, [&](const auto& state) { return state.second == last; });
    return last;
}

void Host::Frame()
{
    const double now = m_clock.Seconds();
    m_time.BeginFrame(float(now - m_lastSeconds));
    m_lastSeconds = now;

    Guard([&] { StageReached.Raise(Stage::Messages); });
    CallAll(m_earlyFrame, [](IEarlyFrame& target) { target.OnEarlyFrame(); });
    // Before OnFrame, so that a component has started by its first one. One created during OnFrame
    // starts in the next frame.
    StartWaiting();
    Guard([&] { StageReached.Raise(Stage::Moving); });
    CallAll(m_everyFrame, [](IEveryFrame& target) { target.OnFrame(); });
    m_routines.ResumeWaiting();
    CallAll(m_lateFrame, [](ILateFrame& target) { target.OnLateFrame(); });
    Guard([&] { StageReached.Raise(Stage::Layout); });
    Guard([&] { StageReached.Raise(Stage::Drawing); });
    m_routines.ResumeAtEndOfFrame();
    FinishDestroying();
    m_scenes.CarryOut();
    if (m_isQuitting) QuitNow();
    Clean();
}

template <class T, class Call>
void Host::CallAll(Callbacks<T>& callbacks, Call call)
{
    const std::size_t count = callbacks.Entries.size(); // who comes now begins with the next frame
    for (std::size_t i = 0; i < count; ++i)
    {
        // A copy, because the call may add components and so move the entries in memory.
        const auto entry = callbacks.Entries[i];
        if (entry.Owner->IsAlive() && entry.Owner->m_isStarted && entry.Owner->m_isSwitchedOn)
            Guard([&] { call(*entry.Target); });
    }
}

void Host::StartWaiting()
{
    // The size is read anew each time: what OnStarted queues is started in this same frame, unlike
    // in CallAll.
    for (std::size_t i = 0; i < m_toStart.size(); ++i)
    {
        Component& component = *m_toStart[i];
        component.m_isWaitingForStart = false;
        if (!component.IsAlive() || !component.m_isSwitchedOn) continue;

        // Set before the call, so a component whose OnStarted throws still counts as started and
        // gets its frame callbacks.
        component.m_isStarted = true;
        Guard([&] { component.OnStarted(); });
    }
    m_toStart.clear();
}

void Host::SetFocus(bool hasFocus)
{
    // The new value is stored before anyone is told, and setting the same value again tells
    // nobody.
    if (std::exchange(m_hasFocus, hasFocus) == hasFocus) return;
    CallAll(m_focusChanged, [&](IFocusChanged& target) { target.OnFocusChanged(hasFocus); });
}

void Host::SetPaused(bool isPaused)
{
    if (std::exchange(m_isPaused, isPaused) == isPaused) return;
    CallAll(m_pauseChanged, [&](IPauseChanged& target) { target.OnPauseChanged(isPaused); });
}

void Host::QuitNow()
{
    if (std::exchange(m_hasQuit, true)) return;
    CallAll(m_quitting, [](IQuitting& target) { target.OnQuitting(); });
}

void Host::Register(Component& component)
{
    m_earlyFrame.Add(component);
    m_everyFrame.Add(component);
    m_lateFrame.Add(component);
    m_focusChanged.Add(component);
    m_pauseChanged.Add(component);
    m_quitting.Add(component);
}

void Host::Bury(std::unique_ptr<Object> object)
{
    m_buriedObjects.push_back(std::move(object));
}

void Host::Bury(std::unique_ptr<Component> component)
{
    m_buriedComponents.push_back(std::move(component));
}

void Host::Clean()
{
    // Listeners and EndTree may bury more, so this repeats until every burial is finished; only
    // then is memory freed.
    do
    {
        FinishDestroying();
        Guard([&] { StageReached.Raise(Stage::Cleaning); });
        for (std::size_t i = 0; i < m_buriedObjects.size(); ++i)
            m_buriedObjects[i]->EndTree(); // with what was added to it after its end
    } while (HasUnfinished());
    FreeBuried();
}

bool Host::HasUnfinished() const
{
    return m_finishedObjects < m_buriedObjects.size() || m_finishedComponents < m_buriedComponents.size();
}

void Host::FinishDestroying()
{
    // The counters move on before each call, so a nested run goes on with the next burial and
    // finishes none twice.
    while (HasUnfinished()) // callbacks may destroy more
    {
        if (m_finishedObjects < m_buriedObjects.size())
            m_buriedObjects[m_finishedObjects++]->FinishDestroying();
        else
            Object::Finish(*m_buriedComponents[m_finishedComponents++]);
    }
}

void Host::FreeBuried()
{
    // Swapped out first: a destructor that calls FreeLater adds to the new list, not to the one
    // being emptied.
    std::exchange(m_buriedThings, {}).clear();
    if (m_buriedObjects.empty() && m_buriedComponents.empty()) return;

    // The lists must drop their dead while the components still exist, since IsAlive reads them.
    m_earlyFrame.RemoveDead();
    m_everyFrame.RemoveDead();
    m_lateFrame.RemoveDead();
    m_focusChanged.RemoveDead();
    m_pauseChanged.RemoveDead();
    m_quitting.RemoveDead();
    std::erase_if(m_toStart, [](Component* component) { return !component->IsAlive(); });
    m_finishedObjects = m_finishedComponents = 0;
    // The memory goes when these locals do, at the end of the method. By then the members are
    // empty and the counters 0, so burials made by destructors wait for the next round.
    const auto components = std::move(m_buriedComponents);
    const auto objects = std::move(m_buriedObjects);
    m_buriedComponents.clear();
    m_buriedObjects.clear();
}

} // namespace engine
