#pragma once

#include "engine/Subscriptions.h"
#include "modules/liveops/screens/LiveOpsBannerVc.h"
#include "modules/liveops/screens/LiveOpsStartScreenPopupProvider.h"
#include "native_bridge/IVellAppController.h"
#include "shell/menu/MenuModules.h"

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

    /// Of a new menu.
    void SetSlots(shell::IBannerSlots& slots);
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
    engine::ObjectRef<shell::IBannerSlots> m_slots; ///< gone with its menu
    engine::ObjectRef<shell::IBannerSlot> m_slot;
    engine::ObjectRef<modules::liveops::LiveOpsBannerVc> m_view;
    int m_eventId = -1; ///< whose view it is
    bool m_isMenuShown = false;
    bool m_isSubscribed = false;
    bool m_isVisible = false;
    engine::Subscriptions m_ofView;
    engine::Subscriptions m_clicks;
    engine::Subscriptions m_subscriptions;
};

} // namespace bindings
