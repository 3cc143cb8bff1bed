#include "shell/launch/WindowsManagersResolver.h"

namespace shell
{

using native_bridge::StatusBarStyle;

WindowsManagersResolver::WindowsManagersResolver(
    native_bridge::IVellUtils& utils, native_bridge::IVellAppController& app)
    : m_utils(utils), m_subscriptions{ui::WindowsManager::OfAll().OpenWindow.Subscribe(
                                          [this](ui::IWindowController& window, ui::IWindowsManager& manager)
                                          {
                                              if (manager.GetTop() != &window) return;
                                              SetActiveScreenToModule(window.ScreenId());
                                              UpdateStatusBar(window);
                                          }),
                          app.AppStateChanged().Subscribe(
                              [this](native_bridge::VellAppState)
                              {
                                  if (!m_moduleActiveScreen.empty())
                                      m_utils.SetActiveScreenToModule(m_moduleActiveScreen);
                              })}
{
}

void WindowsManagersResolver::SetActiveScreenToModule(const std::string& screenId)
{
    if (screenId.empty() || screenId == m_moduleActiveScreen) return;

    m_moduleActiveScreen = screenId;
    m_utils.SetActiveScreenToModule(screenId);
}

void WindowsManagersResolver::UpdateStatusBar(const ui::IWindowController& window)
{
    if (!window.IsStatusBar())
    {
        if (m_utils.IsStatusBarShowLastInvoke()) m_utils.HideStatusBar();
        return;
    }
    if (window.StatusBar() != StatusBarStyle::Default && window.StatusBar() != m_utils.StatusBar())
        m_utils.SetStatusBar(window.StatusBar());
    if (!m_utils.IsStatusBarShowLastInvoke()) m_utils.ShowStatusBar();
}

} // namespace shell
