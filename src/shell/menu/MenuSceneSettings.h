#pragma once

#include "ui/windows/UiSceneSettings.h"

namespace shell
{

/// The main menu and the windows that it leads to. A game leads to some of them, too.
std::shared_ptr<ui::UiSceneSettingsBase> MenuSceneSettings();

} // namespace shell
