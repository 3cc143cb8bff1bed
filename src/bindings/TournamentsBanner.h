#pragma once

#include "modules/tournaments/screen/TournamentsBannerView.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

/// Keeps the banner of the current tournament in the menu.
class TournamentsBanner
{
public:
    explicit TournamentsBanner(modules::tournaments::TournamentsUiController& ui);

    /// Of a new menu.
    void SetSlots(shell::IBannerSlots& slots);
    void SetShown(bool isShown);
    void SetSubscribed(bool isSubscribed);

private:
    void Update();
    void Hide();
    void Show(modules::tournaments::TournamentEvent& tournament);
    bool MakeView(const modules::tournaments::TournamentEvent& tournament);
    void TellShown();

    modules::tournaments::TournamentsUiController& m_ui;
    engine::ObjectRef<shell::IBannerSlots> m_slots; ///< gone with its menu
    engine::ObjectRef<shell::IBannerSlot> m_slot;
    engine::ObjectRef<modules::tournaments::TournamentsBannerView> m_view;
    std::string m_tournament; ///< whose view it is
    bool m_isMenuShown = false;
    bool m_isSubscribed = false;
    bool m_isVisible = false;
    bool m_isToldInSession = false;
    engine::Subscription m_focusChanged;
    engine::Subscription m_clicked;
    engine::Subscriptions m_subscriptions;
};

} // namespace bindings
