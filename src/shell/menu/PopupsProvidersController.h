#pragma once

#include "native_bridge/AdsManager.h"
#include "shell/menu/MenuModules.h"

namespace shell
{

/// Lets at most one module greet the player, the first that wants to. The others may follow when they are
/// ready, but not over an advertisement.
class PopupsProvidersController
{
public:
    PopupsProvidersController(std::vector<IPopupProvider*> providers, native_bridge::AdsManager& ads)
        : m_providers(std::move(providers)), m_ads(ads)
    {
    }

    bool TryShowPopUp();
    void Subscribe();
    void Unsubscribe();

private:
    void SubscribeProviders();
    void UnsubscribeProviders();

    std::vector<IPopupProvider*> m_providers;
    native_bridge::AdsManager& m_ads;
    bool m_areProvidersSubscribed = false;
    engine::Subscription m_interstitialStateChanged;
};

} // namespace shell
