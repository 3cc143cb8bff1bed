#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/common/CountdownText.h"
#include "modules/tournaments/screen/TournamentsUiController.h"

namespace modules::tournaments
{

/// The tournament in the menu: the time left and the player's points, or that there are results.
class TournamentsBannerView : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Timer", &TournamentsBannerView::m_timer);
        type("Active", &TournamentsBannerView::m_active);
        type("Finished", &TournamentsBannerView::m_finished);
        type("Points", &TournamentsBannerView::m_points);
        type("Badge", &TournamentsBannerView::m_badge);
    }

    void ShowTournament(const TournamentEvent& tournament);
    engine::Button& Button() const { return *Owner().Find<engine::Button>(); }

private:
    engine::ObjectRef<common::CountdownText> m_timer;
    engine::ObjectRef<engine::Object> m_active;
    engine::ObjectRef<engine::Object> m_finished;
    engine::ObjectRef<engine::Text> m_points;
    engine::ObjectRef<engine::Object> m_badge;
};

/// The same as a medal, for menus with round banners.
class TournamentsBannerRoundView final : public TournamentsBannerView
{
};

} // namespace modules::tournaments
