#pragma once

#include "ads/GameAdsManager.h"
#include "engine/Subscriptions.h"
#include "native_bridge/IVellAppController.h"
#include "native_bridge/IVellUtils.h"

namespace shell
{

/// Tells of the maker's other games, soon after a session has begun, while the player looks at the menu and
/// at nothing else.
class CrossPromoController
{
public:
    CrossPromoController(ads::GameAdsManager& ads, profile::UserProfileManager& profile,
        native_bridge::IVellUtils& utils, native_bridge::IVellAppController& app);

    void ShowCrossPromo();

private:
    static engine::Routine CoShowCrossPromo(ads::GameAdsManager& ads);
    void ShowStatusBarAround(native_bridge::CrossPromoState state);

    ads::GameAdsManager& m_ads;
    profile::UserProfileManager& m_profile;
    native_bridge::IVellUtils& m_utils;
    engine::Subscription m_firstMenu;
    engine::Subscriptions m_subscriptions;
};

} // namespace shell
