/*
 * Offers the chance to greet to a list of providers, and pauses their subscriptions from the
 * moment an interstitial is shown until it is closed.
 */
#include "shell/menu/PopupsProvidersController.h"

namespace shell
{

using native_bridge::AdState;

bool PopupsProvidersController::TryShowPopUp()
{
    // Stops at the first provider that returns true, so the order of the list is the priority.
    return std::ranges::any_of(m_providers, &IPopupProvider::TryShowPopUp);
}

void PopupsProvidersController::Subscribe()
{
    SubscribeProviders();
    m_interstitialStateChanged = m_ads.InterstitialStateChanged().Subscribe(
        [this](AdState state)
        {
            if (state == AdState::shown) UnsubscribeProviders();
            if (state == AdState::closed) SubscribeProviders();
        });
}

void PopupsProvidersController::Unsubscribe()
{
    UnsubscribeProviders();
    m_interstitialStateChanged.End();
}

void PopupsProvidersController::SubscribeProviders()
{
    // The flag's old value decides: a closed advertisement that finds the providers subscribed
    // already doesn't subscribe them twice.
    if (std::exchange(m_areProvidersSubscribed, true)) return;
    for (IPopupProvider* provider : m_providers)
        provider->Subscribe();
}

void PopupsProvidersController::UnsubscribeProviders()
{
    if (!std::exchange(m_areProvidersSubscribed, false)) return;
    for (IPopupProvider* provider : m_providers)
        provider->Unsubscribe();
}

} // namespace shell
