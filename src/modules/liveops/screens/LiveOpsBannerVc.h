#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/common/CountdownText.h"
#include "modules/liveops/event/LiveOpsEvent.h"

namespace modules::liveops
{

/// An event in the menu: a way to play, or how it ended.
class LiveOpsBannerVc final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Timer", &LiveOpsBannerVc::m_timer);
        type("PlayButton", &LiveOpsBannerVc::m_playButton);
        type("Done", &LiveOpsBannerVc::m_done);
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
