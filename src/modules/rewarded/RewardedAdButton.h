#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/rewarded/RewardedManager.h"

namespace modules::rewarded
{

/// Starts the video. It looks for one for some seconds when there is none, and waits for the internet.
class RewardedAdButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Button", &RewardedAdButton::m_button);
        type("Label", &RewardedAdButton::m_label);
        type("AdIcon", &RewardedAdButton::m_adIcon);
        type("OfflineIcon", &RewardedAdButton::m_offlineIcon);
        type("Spinner", &RewardedAdButton::m_spinner);
        type("Seconds", &RewardedAdButton::m_secondsText);
    }

    /// A video can be shown, or the reward is free.
    engine::Event<RewardedAdButton> Clicked;
    /// None was found.
    engine::Event<RewardedAdButton> TryUsed;

    void Show(RewardedManager& manager);
    void Subscribe();
    /// Nothing goes on by itself from then on.
    void Unsubscribe();
    /// As if it were tapped, without a sound.
    void ClickAutomatically();
    void LockWithoutChange();
    void Unlock();
    void ShowTexts();

private:
    enum class Look
    {
        good,
        good_stub, ///< the same, but it takes no taps
        no_wifi,
        loading,
        loading_no_ad,
    };

    bool IsNoAd() const { return m_manager->Reason() == OpenReason::no_ads; }
    bool CanStart() const { return m_manager->IsFree() || m_manager->IsReachable(); }
    void Press();
    void Start();
    void SetLook(Look look);
    void LookForVideo();
    void WaitForInternet();
    engine::Routine FindVideo();
    engine::Routine CheckInternet();

    engine::ObjectRef<engine::Button> m_button;
    engine::ObjectRef<engine::Text> m_label;
    engine::ObjectRef<engine::Object> m_adIcon;
    engine::ObjectRef<engine::Object> m_offlineIcon;
    engine::ObjectRef<engine::Object> m_spinner;
    engine::ObjectRef<engine::Text> m_secondsText;
    RewardedManager* m_manager = nullptr;
    Look m_look = Look::good;
    int m_seconds = 0;
    bool m_isSubscribed = false;
    engine::Subscription m_clicked;
};

} // namespace modules::rewarded
