#pragma once

#include "core/di/VInitializeBase.h"
#include "native_bridge/AdsManager.h"
#include "native_bridge/IVellAppController.h"

#include <string>

namespace shell
{

/// The link that the program was opened with. It is read where something can be opened for it, and is gone
/// once somebody has acted on it.
class DeeplinkManager final : public core::VInitializeBase
{
public:
    DeeplinkManager(native_bridge::IVellAppController& app, native_bridge::AdsManager& ads)
        : m_app(app), m_ads(ads)
    {
    }

    std::vector<core::TypeId> WaitsFor() const override;

    /// Also when the link is the same as before, or none.
    engine::Event<DeeplinkManager> DeepLinkUpdated;

    /// Empty when there is none.
    const std::string& DeepLink() const { return m_deepLink; }
    void SetDeepLink(std::string link);
    /// Takes the phone's, which it gives out once.
    void UpdateDeeplink();

    bool IsUniversalDeepLink() const { return IsFor("universal"); }
    bool IsLiveopsDeepLink() const { return IsFor("liveops"); }
    bool IsTournamentDeepLink() const { return IsFor("tournaments"); }
    bool IsEventsCoreDeepLink() const { return IsFor("preparation"); }

protected:
    void OnInitialize() override;

private:
    bool IsFor(std::string_view target) const;

    native_bridge::IVellAppController& m_app;
    native_bridge::AdsManager& m_ads;
    std::string m_deepLink;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace shell
