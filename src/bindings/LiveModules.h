#pragma once

#include "core/di/ContextBase.h"
#include "ui/windows/WindowsManager.h"

#include <vector>

namespace bindings
{

/// How the game takes up a live module.
struct LiveModule
{
    /// Makes it and binds what the game asks for. The constructor names the services that it needs,
    /// `project.Bind<Tournaments(net::VNetwork&,
    /// profile::UserProfileManager&)>().As<shell::IMenuTournaments>()`: without one of them there is no
    /// module.
    void (*Bind)(core::ContextBase& project);
    /// Of what it opens in the windows managers of menu and game; null where that is nothing.
    std::shared_ptr<ui::UiSceneSettingsBase> (*SceneSettings)() = nullptr;
};

/// Of the running host, in the order in which the launch makes them. Tests add theirs before the first frame
/// is over.
std::vector<LiveModule>& LiveModules();
/// For tests that have such a module of their own, or none.
void LeaveOut(void (*bind)(core::ContextBase& project));

/// With what can be opened in menu and game, whoever asks: the modules' windows and the ready-made ones of
/// the kit.
ui::WindowsManager::Settings WithSharedSettings(ui::WindowsManager::Settings own);

} // namespace bindings
