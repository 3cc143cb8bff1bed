#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ScrollView.h"

namespace modules::daily_challenge
{

/// On the widgets below a day's result: lets all of it scroll when they need more room. The star gets smaller
/// on its way up, and its rays go.
class DailyChallengeResultScroll final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Scroll", &DailyChallengeResultScroll::m_scroll);
        type("Star", &DailyChallengeResultScroll::m_star);
        type("Rays", &DailyChallengeResultScroll::m_rays);
        type("LowerFade", &DailyChallengeResultScroll::m_lowerFade);
    }

    void ScrollToTop();
    /// Scrolls back where the star can't be seen.
    void BringBackStar();
    void OnSizeChanged() override;

protected:
    void OnCreated() override;

private:
    /// Negative where the star has left the screen.
    float RoomAboveStar() const;
    void Follow();

    engine::ObjectRef<engine::ScrollView> m_scroll;
    engine::ObjectRef<engine::Object> m_star;
    engine::ObjectRef<engine::CanvasGroup> m_rays;
    engine::ObjectRef<engine::CanvasGroup> m_lowerFade;
    engine::Subscription m_scrolled;
};

} // namespace modules::daily_challenge
