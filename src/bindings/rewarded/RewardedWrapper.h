#pragma once

#include "core/di/ContextBase.h"
#include "engine/Subscriptions.h"
#include "modules/rewarded/RewardedManager.h"
#include "native_bridge/IVellUtils.h"
#include "profile/UserProfileManager.h"

namespace bindings
{

/// Rewarded videos within the game. It outlives the scenes: a player who comes back after the end of a video
/// may find the menu, and has its reward all the same.
class RewardedWrapper
{
public:
    RewardedWrapper(modules::rewarded::RewardedManager& manager, native_bridge::IVellUtils& utils,
        persistence::IDataProvider& values, profile::UserProfileManager& profile,
        const profile::ExtendedParams& params);

    /// Who played before uses were counted begins with as many as a new player.
    void GiveStartUses();
    /// `onDone` is called when all of it is over.
    void Offer(const std::string& reward, std::function<void()> onDone);

private:
    modules::rewarded::RewardedManager& m_manager;
    native_bridge::IVellUtils& m_utils;
    persistence::IDataProvider& m_values;
    profile::UserProfileManager& m_profile;
    const profile::ExtendedParams& m_params;
    engine::Subscription m_adsChanged;
    engine::Subscription m_soundRequested;
};

void BindRewarded(core::ContextBase& project);

} // namespace bindings
