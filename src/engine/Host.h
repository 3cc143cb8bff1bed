#pragma once

#include "engine/Clock.h"
#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/MainThreadQueue.h"
#include "engine/Object.h"
#include "engine/OutstandingWork.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Time.h"

#include <any>
#include <memory>
#include <mutex>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace engine
{

/// Runs the game: owns all objects, and calls them frame by frame. All that the program calls static hangs on
/// the running host, so that two hosts, one after the other, share nothing.
class Host
{
public:
    struct Settings
    {
        std::uint64_t Seed = 1;
    };

    Host(Clock& clock, Settings settings);
    explicit Host(Clock& clock) : Host(clock, Settings()) {}
    ~Host();
    Host(const Host&) = delete;
    Host& operator=(const Host&) = delete;

    /// The running one. Asked without a host it throws.
    static Host& Current();
    static Host* TryCurrent();

    /// Where in a frame something is called that belongs to no object.
    enum class Stage
    {
        Messages, ///< first of all
        Moving,   ///< input and tweens, before the objects' own frame callbacks
        Layout,   ///< when all have moved
        Drawing,  ///< then
        Cleaning, ///< when the frame's destructions are over, before their memory is freed
    };
    Event<Host, Stage> StageReached;

    /// One frame, as long as the clock has moved since the last one.
    void Frame();

    Clock& WorldClock() const { return m_clock; }
    Time& GameTime() { return m_time; }
    Log& Logging() { return m_log; }
    MainThreadQueue& Queue() { return m_queue; }
    OutstandingWork& Outstanding() { return m_outstanding; }
    engine::Scenes& Scenes() { return m_scenes; }
    /// For the rules of the game.
    Random& GameChance() { return m_gameChance; }
    /// For what is only seen or heard: a seed plays the same game with and without it.
    Random& ShowChance() { return m_showChance; }

    bool HasFocus() const { return m_hasFocus; }
    bool IsPaused() const { return m_isPaused; }
    void SetFocus(bool hasFocus);
    void SetPaused(bool isPaused);
    /// Quitting callbacks run at the end of the frame; then `HasQuit` is true.
    void Quit() { m_isQuitting = true; }
    bool HasQuit() const { return m_hasQuit; }

    /// Freed at the end of the frame, when all destroyed callbacks have run and before any object's memory
    /// goes: both may still be using each other until then.
    void FreeLater(std::shared_ptr<void> thing) { m_buriedThings.push_back(std::move(thing)); }

    /// Something seen has changed: a still screen is not drawn again.
    void MarkPictureChanged() { m_isPictureChanged = true; }
    bool TakePictureChanged() { return std::exchange(m_isPictureChanged, false); }

    /// The one `T` of this host, made at its first use, on any thread, and freed in reverse order after all
    /// objects.
    template <class T>
    T& State()
    {
        std::lock_guard lock(m_statesMutex);
        auto& place = m_states[typeid(T)];
        if (!place)
        {
            auto made = std::make_shared<T>();
            place = made;
            m_stateOrder.push_back(std::move(made));
        }
        return *static_cast<T*>(place.get());
    }

    /// Runs one callback: an error ends it, is logged, and the program goes on.
    template <class Call>
    void Guard(Call&& call)
    {
        try
        {
            call();
        }
        catch (...)
        {
            LogCurrentException("A callback failed");
        }
    }

private:
    friend class Object;
    friend class Component;
    friend class engine::Scenes;

    template <class T>
    struct Callbacks
    {
        struct Entry
        {
            Component* Owner;
            T* Target;
        };
        std::vector<Entry> Entries;

        void Add(Component& component)
        {
            if (T* target = dynamic_cast<T*>(&component)) Entries.push_back({&component, target});
        }
        void RemoveDead()
        {
            std::erase_if(Entries, [](const Entry& entry) { return !entry.Owner->IsAlive(); });
        }
    };

    void Register(Component& component);
    void QueueStart(Component& component) { m_toStart.push_back(&component); }
    void Bury(std::unique_ptr<Object> object);
    void Bury(std::unique_ptr<Component> component);
    template <class T, class Call>
    void CallAll(Callbacks<T>& callbacks, Call call);
    void StartWaiting();
    void Clean();
    bool HasUnfinished() const;
    void FinishDestroying();
    void FreeBuried();
    void QuitNow();
    /// Freed by the caller without the lock: its end may wait for threads that ask for others.
    std::shared_ptr<void> TakeLastState();

    Clock& m_clock;
    Time m_time;
    double m_lastSeconds;
    Log m_log;
    MainThreadQueue m_queue;
    OutstandingWork m_outstanding{m_clock, m_queue};
    Random m_gameChance;
    Random m_showChance;
    std::recursive_mutex m_statesMutex; // one state may ask for another while it is made
    std::unordered_map<std::type_index, std::shared_ptr<void>> m_states;
    std::vector<std::shared_ptr<void>> m_stateOrder;
    RoutineScheduler m_routines;
    engine::Scenes m_scenes;

    Callbacks<IEarlyFrame> m_earlyFrame;
    Callbacks<IEveryFrame> m_everyFrame;
    Callbacks<ILateFrame> m_lateFrame;
    Callbacks<IFocusChanged> m_focusChanged;
    Callbacks<IPauseChanged> m_pauseChanged;
    Callbacks<IQuitting> m_quitting;
    std::vector<Component*> m_toStart;
    std::vector<std::unique_ptr<Object>> m_buriedObjects;
    std::vector<std::unique_ptr<Component>> m_buriedComponents;
    std::vector<std::shared_ptr<void>> m_buriedThings;
    std::size_t m_finishedObjects = 0;
    std::size_t m_finishedComponents = 0;
    bool m_hasFocus = true;
    bool m_isPaused = false;
    bool m_isQuitting = false;
    bool m_hasQuit = false;
    bool m_isPictureChanged = true;
};

} // namespace engine
