#pragma once

#include "native_bridge/VellZendesk.h"
#include "profile/GameSettings.h"
#include "profile/UserProfileManager.h"

namespace shell
{

/// The support desk, which also learns whether the player has paid for being without advertisements.
class VellZendeskWrapper final : public native_bridge::VellZendesk
{
public:
    VellZendeskWrapper(native_bridge::IVellAppController& app, native_bridge::IVellAbController& groups,
        native_bridge::IConfigController& config, native_bridge::IFreeSpace& freeSpace,
        profile::UserProfileManager& profile)
        : VellZendesk(app, groups, config, freeSpace), m_profile(profile)
    {
    }

    std::vector<core::TypeId> WaitsFor() const override
    {
        auto types = VellZendesk::WaitsFor();
        types.push_back(core::TypeId::Of<profile::UserProfileManager>());
        return types;
    }

protected:
    void OnInitialize() override
    {
        const auto tell = [this](bool isAdsEnabled) { SetCustomParameter("7", isAdsEnabled ? "no" : "yes"); };
        tell(m_profile.GameSettings.IsAdsEnabled);
        m_adsEnabledChanged = m_profile.GameSettings.AdsEnabledValueChanged.Subscribe(tell);
        VellZendesk::OnInitialize();
    }

private:
    profile::UserProfileManager& m_profile;
    engine::Subscription m_adsEnabledChanged;
};

} // namespace shell
