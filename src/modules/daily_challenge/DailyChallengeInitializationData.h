#pragma once

#include "core/screen/CoreDeviceOrientationManager.h"
#include "modules/awards/AwardsManager.h"
#include "modules/daily_challenge/IDailyChallengeAppStateSender.h"
#include "modules/daily_challenge/IDailyChallengeLevelPreviewProvider.h"
#include "native_bridge/IVellAbController.h"
#include "native_bridge/IVellAppController.h"
#include "native_bridge/IVellUtils.h"

namespace modules::daily_challenge
{

/// Templates of what a game puts beside the words of its play buttons, such as what an attempt costs.
struct DailyChallengePlayButtonContentSettings
{
    std::string BannerTemplate;
    std::string PlayButtonTemplate; ///< in the calendar, and after a lost level
};

/// What the game hands over. All of it outlives the module.
struct DailyChallengeInitializationData
{
    IDailyChallengeAppStateSender& AppStateSender;
    /// The module's own, which stays when scenes change.
    ui::IWindowsManager& Windows;
    native_bridge::IVellAppController& App;
    const native_bridge::IVellAbController& Groups;
    const native_bridge::IVellUtils& Utils;
    awards::AwardsManager& Awards;
    DailyChallengePlayButtonContentSettings PlayButtonContent = {};
    /// With one, won days show their levels in place of stars.
    IDailyChallengeLevelPreviewProvider* LevelPreviews = nullptr;
    /// Where it is there, the picture doesn't turn while something is celebrated.
    engine::ObjectRef<core::CoreDeviceOrientationManager> Orientation = {};
};

} // namespace modules::daily_challenge
