#pragma once

#include "engine/Clock.h"
#include "engine/Component.h"
#include "engine/Object.h"
#include "native_bridge/IConfigController.h"
#include "native_bridge/IVellAppController.h"
#include "profile/UserProfileManager.h"

namespace shell
{

/// Covers the screen while the program is in the background. Who comes back to a game after a long time finds
/// the menu.
class SleepController final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Splash", &SleepController::m_splash); }

    void Init(const native_bridge::IConfigController& config, native_bridge::IVellAppController& app,
        profile::UserProfileManager& profile);

protected:
    void OnCreated() override { m_splash->SetActive(false); }

private:
    void OnAppStateChanged(native_bridge::VellAppState state);
    double Timeout() const;
    bool CanLeaveCurrentScene() const;

    engine::ObjectRef<engine::Object> m_splash;
    const native_bridge::IConfigController* m_config = nullptr;
    profile::UserProfileManager* m_profile = nullptr;
    native_bridge::VellAppState m_previousState = native_bridge::VellAppState::foreground;
    engine::DateTime m_enterInBackgroundTime;
    engine::Subscription m_appStateChanged;
};

/// Keeps the screen on while somebody plays, unless the player lets the device lock itself.
class ScreenSleepTimeoutController
{
public:
    explicit ScreenSleepTimeoutController(profile::UserProfileManager& profile);

private:
    engine::Subscription m_windowOpened;
};

} // namespace shell
