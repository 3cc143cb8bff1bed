#include "shell/menu/WelcomePopupController.h"

#include "analytics/AnalyticsController.h"

namespace shell
{

using analytics::AnalyticsController;
using profile::UserExperienceLevel;

namespace
{

constexpr const char* AnalyticsScreen = "welcome_pop_up";

const char* ActionOf(UserExperienceLevel level)
{
    switch (level)
    {
    case UserExperienceLevel::NeverPlayed:
        return "new";
    case UserExperienceLevel::TriedToPlay:
        return "middle";
    case UserExperienceLevel::Experienced:
        return "expert";
    default:
        return "";
    }
}

} // namespace

void WelcomePopupController::Open(const WelcomePopupSettings& settings)
{
    m_settings = settings;
    AnalyticsController::SendGScreen(AnalyticsScreen, "start_screen");
}

void WelcomePopupController::OnSubscribe()
{
    Manager().SetOnEscape([] {});
    GetViewAs().Subscribe([](UserExperienceLevel level)
        { AnalyticsController::SendGScreenAction(AnalyticsScreen, ActionOf(level)); });
    m_continueClicked = GetViewAs().ContinueButton().Clicked.Subscribe([this] { Continue(); });
}

void WelcomePopupController::OnUnsubscribe()
{
    m_continueClicked = {};
    Manager().SetOnEscape(nullptr);
}

void WelcomePopupController::Continue()
{
    AnalyticsController::SendGScreenAction(AnalyticsScreen, "continue");
    const auto onClose = m_settings.OnPopupClose;
    const UserExperienceLevel level = GetViewAs().UserExperienceLevel();
    Manager().Back();
    onClose(level);
}

} // namespace shell
