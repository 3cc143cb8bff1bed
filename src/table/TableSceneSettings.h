#pragma once

#include "ui/windows/UiSceneSettings.h"

namespace table
{

/// The windows that belong to the game's scene.
std::shared_ptr<ui::UiSceneSettingsBase> TableSceneSettings();

} // namespace table
