#include "shell/launch/CrossPromoController.h"

#include "core/RoutineRunner.h"
#include "profile/GameSettings.h"
#include "shell/menu/MainMenuWindowController.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

using native_bridge::CrossPromoState;

namespace
{

constexpr double DelayBeforeShowCrossPromo = 1; // seconds

bool IsMenu(const ui::IWindowController* window)
{
    return window && window->IsShown() && window->ScreenId() == MainMenuWindowController::MainMenuScreenId;
}

/// Modules have windows managers of their own.
bool IsMenuAllThatIsSeen()
{
    bool isMenuSeen = false;
    for (engine::Object* root : engine::Host::Current().Scenes().Roots())
        for (const auto* windows : root->FindAllBelow<ui::WindowsManager>())
        {
            if (!windows->GetTop()) continue;
            if (!IsMenu(windows->GetTop())) return false;
            isMenuSeen = true;
        }
    return isMenuSeen;
}

} // namespace

CrossPromoController::CrossPromoController(ads::GameAdsManager& ads, profile::UserProfileManager& profile,
    native_bridge::IVellUtils& utils, native_bridge::IVellAppController& app)
    : m_ads(ads), m_profile(profile), m_utils(utils)
{
    if (!profile.GameSettings.IsAdsEnabled) return;

    m_subscriptions.Listen(
        ads.CrossPromoStateChanged(), [this](CrossPromoState state) { ShowStatusBarAround(state); });
    m_subscriptions.Listen(app.SessionStateChanged(),
        [this](native_bridge::VellSessionState state)
        {
            using enum native_bridge::VellSessionState;
            if (state == started || state == merged) ShowCrossPromo();
        });
    m_subscriptions.Listen(profile.GameSettings.AdsEnabledValueChanged,
        [this](bool isEnabled)
        {
            if (!isEnabled) m_subscriptions.End();
        });
    m_firstMenu = ui::WindowsManager::OfAll().OpenWindow.Subscribe(
        [this](ui::IWindowController& window, ui::IWindowsManager&)
        {
            if (window.ScreenId() != MainMenuWindowController::MainMenuScreenId) return;
            m_firstMenu.End();
            ShowCrossPromo();
        });
}

void CrossPromoController::ShowCrossPromo()
{
    if (m_profile.GameSettings.IsAdsEnabled && m_profile.GameSettings.IsTutorialCompleted)
        core::RoutineRunner::StartCor(CoShowCrossPromo(m_ads));
}

engine::Routine CrossPromoController::CoShowCrossPromo(ads::GameAdsManager& ads)
{
    co_await engine::Seconds(DelayBeforeShowCrossPromo);
    if (IsMenuAllThatIsSeen()) ads.ShowCrossPromo();
}

void CrossPromoController::ShowStatusBarAround(CrossPromoState state)
{
    if (state == CrossPromoState::shown) m_utils.HideStatusBar();
    if (state == CrossPromoState::closed) m_utils.ShowStatusBar();
}

} // namespace shell
