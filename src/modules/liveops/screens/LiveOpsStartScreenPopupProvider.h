#pragma once

#include "modules/liveops/LiveOpsController.h"

namespace modules::liveops
{

/// Tells the player once, over the menu, how the current event went. With that the event is finished.
class LiveOpsStartScreenPopupProvider
{
public:
    explicit LiveOpsStartScreenPopupProvider(LiveOpsController& controller) : m_controller(controller) {}

    /// May finish an event that nobody needs to hear of.
    bool IsNeedToShowPopup();
    /// False when there is nothing to tell.
    bool ShowPopup();

private:
    void Finish(int eventId);

    LiveOpsController& m_controller;
    bool m_isShown = false;
};

} // namespace modules::liveops
