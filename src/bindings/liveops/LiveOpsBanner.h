#pragma once

#include "bindings/ModuleBannerSlot.h"
#include "engine/Subscriptions.h"
#include "modules/liveops/screens/LiveOpsMenuBanner.h"
#include "modules/liveops/screens/LiveOpsStartScreenPopupProvider.h"
#include "native_bridge/IVellAppController.h"

namespace bindings
{

/// Keeps the banner of the current live event in the menu, and asks for the pop-up at its end.
class LiveOpsBanner
{
public:
    LiveOpsBanner(modules::liveops::LiveOpsController& controller, native_bridge::IVellAppController& app);

    /// The event has ended, and the player may hear how. The menu may answer at once, or never.
    engine::Event<LiveOpsBanner> RequestToShowPopup;
    modules::liveops::LiveOpsStartScreenPopupProvider& Popups() { return m_popups; }

    void SetSlots(shell::IBannerSlots& slots) { m_slot.SetSlots(slots); }
    void SetShown(bool isShown);
    void SetSubscribed(bool isSubscribed);

private:
    void Update();
    void ShowRunning(modules::liveops::LiveOpsEvent& event);
    void ShowEnded(const modules::liveops::LiveOpsEvent& event);
    bool MakeView(const modules::liveops::LiveOpsEvent& event);
    void ListenToClicks();
    void Show(const modules::liveops::LiveOpsEvent& event, bool isFirstTime);
    void Hide();
    void OnClick();
    void ExplainDelay(const modules::liveops::LiveOpsEvent& event);
    void OnTimerFinished();

    modules::liveops::LiveOpsController& m_controller;
    modules::liveops::LiveOpsStartScreenPopupProvider m_popups;
    ModuleBannerSlot m_slot;
    engine::ObjectRef<modules::liveops::LiveOpsMenuBanner> m_view;
    bool m_isSubscribed = false;
    engine::Subscriptions m_ofView;
    engine::Subscriptions m_clicks;
    engine::Subscriptions m_subscriptions;
};

} // namespace bindings
