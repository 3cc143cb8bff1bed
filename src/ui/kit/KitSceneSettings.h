#pragma once

#include "ui/windows/UiSceneSettings.h"

namespace ui
{

/// The ready-made windows of the kit, for any scene.
std::shared_ptr<UiSceneSettingsBase> KitSceneSettings();

} // namespace ui
