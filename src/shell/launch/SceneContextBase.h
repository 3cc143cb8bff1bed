#pragma once

#include "core/di/ProjectContext.h"
#include "core/di/SceneContext.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

/// The container of one of the program's scenes. The scene begins when the launch is over, with its windows
/// manager ready.
class SceneContextBase : public core::SceneContext
{
protected:
    void InitContainer() final {}
    void OnStarted() final;

    /// The windows that can be opened here.
    virtual ui::WindowsManager::Settings WindowSettings() const { return {}; }
    virtual void OnLaunched() = 0;
    /// The scene's own; it is there from `OnLaunched` on.
    ui::WindowsManager& Windows() const { return *m_windows; }

private:
    void Begin();

    engine::ObjectRef<ui::WindowsManager> m_windows;
    engine::Subscription m_launched;
};

} // namespace shell
