#pragma once

#include "shell/menu/WelcomePopupView.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

struct WelcomePopupSettings
{
    std::function<void(profile::UserExperienceLevel)> OnPopupClose;
};

/// Asks a new player, once, what the first game should explain.
class WelcomePopupController final : public ui::AbstractWindowController<WelcomePopupView>,
                                     public ui::IOpen<WelcomePopupSettings>
{
public:
    std::string ScreenId() const override { return "welcome_popup"; }
    void Open(const WelcomePopupSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    void Continue();

    WelcomePopupSettings m_settings;
    engine::Subscription m_continueClicked;
};

} // namespace shell
