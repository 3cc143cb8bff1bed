#pragma once

#include "ui/windows/WindowsManager.h"

namespace bindings
{

/// Windows of a module's own, which stay when scenes change. Its screens' canvases have the orders 10 to 29:
/// above the table that still stands after a win, below the pop-ups of the kit. These can be opened here,
/// too, and so can the sheet that asks how a begun level goes on.
ui::WindowsManager& MakeModuleWindows(
    std::string name, ui::WindowsManager::Settings settings, core::ILocalizationListener& localization);

/// Leads there from whatever scene; nothing happens when it is open.
void OpenMainMenu();

} // namespace bindings
