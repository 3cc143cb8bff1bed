#pragma once

#include "ui/windows/IWindowsManager.h"
#include "ui/windows/Transitions.h"

/// How the menu's full windows come and go: over a phone's whole screen, or as a sheet on a tablet.
namespace ui
{

inline ui::Transition SheetComes(const ui::IWindowsManager& windows)
{
    using namespace ui;
    if (windows.IsTablet())
        return std::make_shared<ModalWindowTransition>(VellTransitionType::Forward, ModalOpenType::New);
    return std::make_shared<VellTransition>(VellTransitionType::Forward, VellTransitionDirection::DownToUp);
}

inline ui::Transition SheetGoes(const ui::IWindowsManager& windows)
{
    using namespace ui;
    if (windows.IsTablet())
        return std::make_shared<ModalWindowTransition>(VellTransitionType::Back, ModalOpenType::New);
    return std::make_shared<VellTransition>(VellTransitionType::Back, VellTransitionDirection::UpToDown);
}

/// In the place of the window that leads to it.
inline ui::Transition PageComes(const ui::IWindowsManager& windows)
{
    using namespace ui;
    if (windows.IsTablet())
        return std::make_shared<ModalWindowTransition>(VellTransitionType::Forward, ModalOpenType::Change);
    return std::make_shared<VellTransitionWithFading>(
        VellTransitionType::Forward, VellTransitionDirection::FromRightToLeft);
}

inline ui::Transition PageGoes(const ui::IWindowsManager& windows)
{
    using namespace ui;
    if (windows.IsTablet())
        return std::make_shared<ModalWindowTransition>(VellTransitionType::Back, ModalOpenType::Change);
    return std::make_shared<VellTransitionWithFading>(
        VellTransitionType::Back, VellTransitionDirection::FromLeftToRight);
}

} // namespace ui
