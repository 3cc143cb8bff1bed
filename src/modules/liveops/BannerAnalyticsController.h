#pragma once

#include "modules/liveops/event/LiveOpsCurrentEvent.h"

namespace modules::liveops
{

/// Tells the statistics that the player has seen the event's banner: once a session.
class BannerAnalyticsController
{
public:
    BannerAnalyticsController(LiveOpsCurrentEvent& event, ILiveOpsAppStateSender& app)
        : m_event(event), m_sessionChanged(app.SessionChanged().Subscribe([this] { ResetSessionFlag(); }))
    {
    }

    /// Of the banner, among those of the menu.
    void OnFocusChanged(bool isFocus);
    /// It shows something new.
    void ResetSessionFlag();

private:
    void Send();

    LiveOpsCurrentEvent& m_event;
    bool m_isFocus = false;
    bool m_isSent = false;
    engine::Subscription m_sessionChanged;
};

} // namespace modules::liveops
