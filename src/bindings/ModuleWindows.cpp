#include "bindings/ModuleWindows.h"

#include "core/di/ProjectContext.h"
#include "engine/Host.h"
#include "engine/Template.h"
#include "shell/action_sheet/ActionSheetWindowController.h"
#include "shell/menu/MainMenuWindowController.h"
#include "ui/SceneHelper.h"
#include "ui/kit/KitSceneSettings.h"

namespace bindings
{

ui::WindowsManager& MakeModuleWindows(
    std::string name, ui::WindowsManager::Settings settings, core::ILocalizationListener& localization)
{
    engine::Object& canvas =
        engine::MakeFromTemplate("shell/module_windows", engine::Host::Current().Scenes().Persistent());
    canvas.SetName(std::move(name));
    auto& windows = *canvas.Find<ui::WindowsManager>();
    settings.push_back(ui::KitSceneSettings());
    settings.push_back(shell::ActionSheetSceneSettings());
    windows.Initialize(std::move(settings), &localization);
    return windows;
}

void OpenMainMenu()
{
    if (ui::SceneHelper::Current().CurrentScene() != ui::ProjectScenes::Menu)
        return ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu);

    auto* windows = core::ProjectContext::GetInstance<ui::WindowsManager>();
    if (windows && !windows->IsOpened<shell::MainMenuWindowController>())
        windows->Open<shell::MainMenuWindowController>();
}

} // namespace bindings
