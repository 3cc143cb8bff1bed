#pragma once

#include "shell/launch/SceneContextBase.h"

namespace shell
{

/// Waits until the player has answered about notifications.
class GdprSceneContext final : public SceneContextBase
{
    void OnLaunched() override;
    engine::Routine WaitForPermission();
};

/// Shows the splash for a moment.
class BootstrapSceneContext final : public SceneContextBase
{
    ui::WindowsManager::Settings WindowSettings() const override;
    void OnLaunched() override;
    engine::Routine LoadNextScene();
};

class MenuSceneContext final : public SceneContextBase
{
    ui::WindowsManager::Settings WindowSettings() const override;
    void OnLaunched() override;
};

} // namespace shell
