#pragma once

#include "native_bridge/IVellAppController.h"
#include "native_bridge/IVellUtils.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

/// Tells the phone which screen the player sees, and keeps the status bar as the window on top wants it.
class WindowsManagersResolver
{
public:
    WindowsManagersResolver(native_bridge::IVellUtils& utils, native_bridge::IVellAppController& app);

    void SetActiveScreenToModule(const std::string& screenId);

private:
    void UpdateStatusBar(const ui::IWindowController& window);

    native_bridge::IVellUtils& m_utils;
    std::string m_moduleActiveScreen;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace shell
