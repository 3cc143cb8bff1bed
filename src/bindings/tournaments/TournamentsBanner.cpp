#include "bindings/tournaments/TournamentsBanner.h"

#include "engine/Template.h"
#include "localization/LocalizationController.h"

namespace bindings
{

using modules::tournaments::TournamentEvent;
using modules::tournaments::TournamentsAnalytics;
using modules::tournaments::TournamentsBannerView;
using modules::tournaments::TournamentState;

TournamentsBanner::TournamentsBanner(modules::tournaments::TournamentsUiController& ui) : m_ui(ui)
{
    m_subscriptions.Listen(ui.Tournaments.Events.TournamentUpdated, [this] { Update(); });
    if (auto* texts = localization::LocalizationControllerBase::Instance())
        m_subscriptions.Listen(texts->OnLanguageChange, [this] { Update(); });
    m_subscriptions.Listen(ui.Tournaments.Services.App.SessionStateChanged(),
        [this](native_bridge::VellSessionState state)
        {
            if (state != native_bridge::VellSessionState::started) return;
            m_isToldInSession = false;
            TellShown();
        });
}

void TournamentsBanner::SetShown(bool isShown)
{
    m_slot.SetMenuShown(isShown);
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
    if (!m_slot.IsMenuShown()) return;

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
    if (m_slot.IsFor(tournament.Id)) return true;

    const std::string view = m_ui.BannerTemplate();
    if (view.empty()) return false;

    shell::IBannerSlot& slot = m_slot.Make({.Order = 40,
        .FocusPriority = 30,
        .Event = tournament.Id,
        .StartDate = std::uint32_t(tournament.StartDate())});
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
    m_slot.Show(isFirstTime);
    TellShown();
}

void TournamentsBanner::Hide()
{
    m_clicked = {};
    m_view = {};
    m_slot.Remove();
}

/// Once a session, when the player really sees it.
void TournamentsBanner::TellShown()
{
    const auto current = m_ui.Tournaments.Events.Current();
    if (!m_slot.IsFocused() || !current || current->State() != TournamentState::Active ||
        std::exchange(m_isToldInSession, true))
        return;
    TournamentsAnalytics::ShowBannerFirst(current->Name());
}

} // namespace bindings
