#include "core/MainThreadDispatcher.h"

#include "core/PersistentComponent.h"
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
    GetHost().Queue().Drain();
}

} // namespace core
