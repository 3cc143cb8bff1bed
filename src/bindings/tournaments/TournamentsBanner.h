#pragma once

#include "bindings/ModuleBannerSlot.h"
#include "modules/tournaments/screen/TournamentsBannerView.h"

namespace bindings
{

/// Keeps the banner of the current tournament in the menu.
class TournamentsBanner
{
public:
    explicit TournamentsBanner(modules::tournaments::TournamentsUiController& ui);

    void SetSlots(shell::IBannerSlots& slots) { m_slot.SetSlots(slots); }
    void SetShown(bool isShown);
    void SetSubscribed(bool isSubscribed);

private:
    void Update();
    void Hide();
    void Show(modules::tournaments::TournamentEvent& tournament);
    bool MakeView(const modules::tournaments::TournamentEvent& tournament);
    void TellShown();

    modules::tournaments::TournamentsUiController& m_ui;
    ModuleBannerSlot m_slot;
    engine::ObjectRef<modules::tournaments::TournamentsBannerView> m_view;
    bool m_isSubscribed = false;
    bool m_isToldInSession = false;
    engine::Subscription m_focusChanged;
    engine::Subscription m_clicked;
    engine::Subscriptions m_subscriptions;
};

} // namespace bindings
