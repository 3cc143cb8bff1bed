#pragma once

#include "modules/liveops/LiveOpsAdapters.h"
#include "native_bridge/VellZendesk.h"

namespace bindings
{

/// The menu, and what covers it, as live ops ask for it.
class LiveOpsUiAdapter final : public modules::liveops::ILiveOpsUiAdapter
{
public:
    explicit LiveOpsUiAdapter(native_bridge::VellZendesk& zendesk) : m_zendesk(zendesk) {}

    ui::IWindowsManager* GetWindowsManager() override;
    void OpenStartScreen() override;
    void CloseStartScreen() override;
    void OpenLoadingScreen() override;
    void ReadyToShowEvent() override;
    void OpenAlertPopup(modules::liveops::LiveOpsAlertPopupType type) override;
    /// Never raised: nothing of the game opens above an event's screen.
    engine::EventSource<bool>& AppPopupStateChanged() override { return m_appPopupStateChanged; }

private:
    native_bridge::VellZendesk& m_zendesk;
    engine::Event<LiveOpsUiAdapter, bool> m_appPopupStateChanged;
    bool m_isWaiting = false; ///< the player does, for an event
};

} // namespace bindings
