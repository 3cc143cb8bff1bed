#pragma once

#include "ui/windows/WindowsManager.h"

namespace bindings
{

/// Windows of a module's own, which stay when scenes change. Its screens' canvases have the orders 10 to 29:
/// above the table that still stands after a win, below the pop-ups of the kit, which can be opened here,
/// too.
ui::WindowsManager& MakeModuleWindows(
    std::string name, ui::WindowsManager::Settings settings, core::ILocalizationListener& localization);

} // namespace bindings
