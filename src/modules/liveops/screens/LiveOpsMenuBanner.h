#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/common/CountdownText.h"
#include "modules/liveops/event/LiveOpsEvent.h"

namespace modules::liveops
{

/// An event in the menu: a way to play, or how it ended.
class LiveOpsMenuBanner final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Timer", &LiveOpsMenuBanner::m_timer);
        type("PlayButton", &LiveOpsMenuBanner::m_playButton);
        type("Done", &LiveOpsMenuBanner::m_done);
    }

    void ShowEvent(const LiveOpsEvent& event);

    common::CountdownText& Timer() const { return *m_timer; }
    /// All that can be tapped.
    std::vector<engine::Button*> Buttons() const { return Owner().FindAllBelow<engine::Button>(); }

private:
    engine::ObjectRef<common::CountdownText> m_timer;
    engine::ObjectRef<engine::CanvasGroup> m_playButton;
    engine::ObjectRef<engine::Object> m_done;
};

} // namespace modules::liveops
