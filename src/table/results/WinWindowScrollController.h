#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ScrollView.h"

namespace table
{

/// Lets players and widgets scroll below the title when they don't fit. The players make room for the rest.
class WinWindowScrollController final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Scroll", &WinWindowScrollController::m_scroll);
        type("Players", &WinWindowScrollController::m_players);
        type("Rays", &WinWindowScrollController::m_rays);
        type("TopFade", &WinWindowScrollController::m_topFade);
    }

    /// How much higher the content is than what can be seen of it.
    void SetOverflow(float height);

protected:
    void OnCreated() override;

private:
    void Follow();

    engine::ObjectRef<engine::ScrollView> m_scroll;
    engine::ObjectRef<engine::Object> m_players;
    engine::ObjectRef<engine::CanvasGroup> m_rays;
    engine::ObjectRef<engine::CanvasGroup> m_topFade;
    engine::Subscription m_scrolled;
};

} // namespace table
