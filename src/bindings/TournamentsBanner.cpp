#include "bindings/TournamentsBanner.h"

#include "engine/Template.h"

namespace bindings
{

using modules::tournaments::TournamentEvent;
using modules::tournaments::TournamentsAnalytics;
using modules::tournaments::TournamentsBannerView;
using modules::tournaments::TournamentState;

TournamentsBanner::TournamentsBanner(modules::tournaments::TournamentsUiController& ui) : m_ui(ui)
{
    m_subscriptions.Listen(ui.Tournaments.Events.TournamentUpdated, [this] { Update(); });
    m_subscriptions.Listen(ui.Tournaments.Services.App.SessionStateChanged(),
        [this](native_bridge::VellSessionState state)
        {
            if (state != native_bridge::VellSessionState::started) return;
            m_isToldInSession = false;
            TellShown();
        });
}

void TournamentsBanner::SetSlots(shell::IBannerSlots& slots)
{
    m_slots = slots;
    m_tournament.clear();
    m_isVisible = false;
}

void TournamentsBanner::SetShown(bool isShown)
{
    m_isMenuShown = isShown;
    m_isVisible = false; // the row is empty each time
    Update();
}

void TournamentsBanner::SetSubscribed(bool isSubscribed)
{
    m_isSubscribed = isSubscribed;
    m_clicked = {};
    if (isSubscribed && m_view)
        m_clicked = m_view->Button().Clicked.Subscribe(
            [this]
            {
                m_ui.Adapter.RequestClickSound();
                m_ui.OnBannerClicked();
            });
}

void TournamentsBanner::Update()
{
    if (!m_isMenuShown || !m_slots) return;

    const auto current = m_ui.Tournaments.Events.Current();
    const bool isOver = current && current->State() == TournamentState::Finished && !current->IsSilent() &&
                        current->HasFlag(TournamentEvent::BannerShown);
    if (current && (current->IsActiveAndVisible() || isOver) && MakeView(*current))
        Show(*current);
    else
        Hide();
}

bool TournamentsBanner::MakeView(const TournamentEvent& tournament)
{
    if (m_view && m_tournament == tournament.Id) return true;

    if (m_slot) m_slot->DoDestroy();
    const std::string view = m_ui.BannerTemplate();
    if (view.empty()) return false;

    m_tournament = tournament.Id;
    m_isVisible = false;
    shell::IBannerSlot& slot = m_slots->AddSlot(
        {shell::BannerType::Tournaments, tournament.Id, std::uint32_t(tournament.StartDate())});
    m_slot = slot;
    m_view = engine::MakeFromTemplate(view, slot.ContentParent()).FindBelow<TournamentsBannerView>();
    m_focusChanged = slot.FocusedChanged().Subscribe([this](bool) { TellShown(); });
    SetSubscribed(m_isSubscribed);
    return true;
}

void TournamentsBanner::Show(TournamentEvent& tournament)
{
    m_view->ShowTournament(tournament);
    const bool isFirstTime = tournament.RaiseFlag(TournamentEvent::BannerShown);
    if (isFirstTime) m_ui.OnBannerShown();
    if (!std::exchange(m_isVisible, true)) m_slot->Animation()->Show(isFirstTime, [] {});
    TellShown();
}

void TournamentsBanner::Hide()
{
    if (!m_slot) return;

    m_tournament.clear();
    m_clicked = {};
    if (std::exchange(m_isVisible, false))
        m_slot->Animation()->Hide(true,
            [slot = m_slot]
            {
                if (slot) slot->DoDestroy();
            });
    else
        m_slot->DoDestroy();
    m_slot = {};
    m_view = {};
}

/// Once a session, when the player really sees it.
void TournamentsBanner::TellShown()
{
    const auto current = m_ui.Tournaments.Events.Current();
    if (!m_isVisible || !m_slot || !m_slot->IsFocused() || !current ||
        current->State() != TournamentState::Active || std::exchange(m_isToldInSession, true))
        return;
    TournamentsAnalytics::ShowBannerFirst(current->Name());
}

} // namespace bindings
