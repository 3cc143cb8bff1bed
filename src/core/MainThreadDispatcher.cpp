#include "core/MainThreadDispatcher.h"

#include "core/PersistentComponent.h"
#include "engine/Alarm.h"
#include "engine/StartHook.h"

namespace core
{

namespace
{

const engine::StartHook MakeMainThreadDispatcher(engine::StartHook::When::AfterFirstScene,
    [](engine::Host&) { PersistentComponent<MainThreadDispatcher>(); });

} // namespace

void MainThreadDispatcher::EnqueueStatic(std::function<void()> action)
{
    if (engine::Host* host = engine::Host::TryCurrent()) host->Queue().Post(std::move(action));
}

void MainThreadDispatcher::OnCreated()
{
    if (GetHost().Scenes().FindComponent<MainThreadDispatcher>() != this) Owner().Destroy();
}

void MainThreadDispatcher::OnEarlyFrame()
{
    engine::MainThreadQueue& queue = GetHost().Queue();
    if (queue.IsEmpty()) return;

    GetHost().State<engine::Alarm>().RingIn(0); // others may wait for what these do
    queue.Drain();
}

} // namespace core
