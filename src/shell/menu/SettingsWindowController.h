#pragma once

#include "engine/Subscriptions.h"
#include "shell/menu/MenuServices.h"
#include "shell/menu/SettingsWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

/// The player's options, each kept at once, and the way to help, privacy and information.
class SettingsWindowController final : public ui::AbstractWindowController<SettingsWindowView>
{
public:
    static constexpr const char* ScreenIdConst = "settings";

    /// From the menu or from a game.
    static void OpenIn(ui::IWindowsManager& windows);

    std::string ScreenId() const override { return ScreenIdConst; }

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnShow(bool playAnimation, ui::Action onComplete) override;

private:
    /// Calls with each toggle, its setting, and what statistics call it.
    void ForEachOption(auto call);
    void ListenToOptions();
    void ListenToLinks();
    void ShowPrivacy();
    void ShowMessages(int count);
    bool IsNeedShowMyTicketButton(int messages);
    void OpenAbout();
    void Close();

    MenuServices m_services;
    engine::Subscriptions m_subscriptions;
};

} // namespace shell
