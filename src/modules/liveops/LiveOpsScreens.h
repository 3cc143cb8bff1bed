#pragma once

#include "modules/common/DeepLink.h"
#include "modules/liveops/EventScreenSettings.h"
#include "modules/liveops/event/LiveOpsCurrentEvent.h"

namespace modules::liveops
{

/// The ways to the current event's screen.
class LiveOpsScreens
{
public:
    LiveOpsScreens(LiveOpsCurrentEvent& event, ui::IWindowsManager& windows)
        : m_event(event), m_windows(windows)
    {
    }

    /// False when there is none to be opened. Postcards open at this one, or at the one to play.
    bool OpenLiveOpsEventScreen(LiveOpsScreenPlacement placement, int postcard = -1);
    bool OpenLiveOpsScreenFromDeeplink(const std::string& link);
    /// The banner was tapped, wherever that leads.
    void OnBannerClicked();

    static bool IsLiveOpsLink(const common::DeepLink& link);

private:
    bool IsMeant(const common::DeepLink& link) const;

    LiveOpsCurrentEvent& m_event;
    ui::IWindowsManager& m_windows;
};

} // namespace modules::liveops
