#include "modules/tournaments/screen/TournamentsLeaderboardsScreenView.h"

#include "core/VTime.h"
#include "engine/Type.h"
#include "localization/TextOf.h"
#include "themes/ThemeManager.h"

namespace modules::tournaments
{

void TournamentsLeaderboardsScreenView::OnCreated()
{
    m_timer->SetWords("tournaments_active_timer");
    m_sparksGravity = m_sparks->Gravity();
    m_roomForButton = m_sheet->Place().OffsetMin().Y;
    m_subscriptions.Listen(m_pages->PageChanged, [this](int page, int) { OpenTab(page); });
    m_subscriptions.Listen(themes::ThemeManager::OnThemeChanged(),
        [this]
        {
            for (const auto& board : m_boards)
                board->Refresh();
        });
    for (const auto& board : m_boards)
    {
        m_subscriptions.Listen(board->Climbed,
            [this](engine::Vector2 place)
            {
                m_sparks->Place().SetPosition(place);
                m_sparks->Play();
            });
        m_subscriptions.Listen(board->AnimatingChanged,
            [this]
            {
                if (Board().IsAnimating()) return;
                if (std::exchange(m_isUpdateWaiting, false)) UpdateLeaderboards();
                if (!Board().IsAnimating() && m_onLastPlaceShown)
                    Board().ShowPlayer(std::exchange(m_onLastPlaceShown, nullptr));
            });
    }
}

void TournamentsLeaderboardsScreenView::ConfigureView(
    std::shared_ptr<TournamentEvent> tournament, bool countsPoints)
{
    m_tournament = std::move(tournament);
    m_countsPoints = countsPoints;
    m_lastTab = 0;
    m_timer->Start(core::VTime::Now().AddSeconds(double(m_tournament->SecondsLeft())), true);

    const bool hasTabs = m_tournament->Leaderboards().size() > 1;
    m_tabs->SetPanelState(hasTabs);
    engine::Placement& list = m_sheet->Place();
    if (!hasTabs) list.TakeFrom(m_placeWithoutTabs->Place());
    constexpr float WithoutButton = 24;
    const float below = PlayButton().Owner().IsActive() ? m_roomForButton : WithoutButton;
    list.SetOffsets({list.OffsetMin().X, below}, list.OffsetMax());
    std::vector<engine::ObjectRef<engine::Object>> pages;
    for (std::size_t i = 0; i < m_boards.size(); ++i)
    {
        const bool isThere = i < m_tournament->Leaderboards().size();
        m_boards[i]->Owner().SetActive(isThere);
        if (isThere) pages.emplace_back(m_boards[i]->Owner());
    }
    m_pages->Show(pages, 0);
    m_pages->Scroll().SetTakesFinger(true);
    const auto* tournaments = TournamentsController::Instance();
    m_pages->Scroll().SetEnabled(
        hasTabs && tournaments && tournaments->Services.Settings.UseSwipeForLeaderboards);
    ShowTexts();
    ShowBoard();
}

void TournamentsLeaderboardsScreenView::ShowTexts()
{
    if (!m_tournament || m_tournament->Leaderboards().size() < 2) return;

    ui::CountedTabsSetup setup{.OnClick = [this](int index)
                               {
                                   if (index == m_lastTab) return;
                                   m_pages->MoveToPage(index);
                                   TabClicked.Raise(index);
                               }};
    for (std::size_t i = 0; i < m_tournament->Leaderboards().size(); ++i)
    {
        const std::string key = fmt::format("tournaments_leaderboards_tab_{}", i);
        setup.Segments.emplace_back(localization::TextOf(key), 0);
    }
    m_tabs->Init(setup);
    m_tabs->SelectControl(m_lastTab, false);
    ShowTabs();
}

void TournamentsLeaderboardsScreenView::SetParticleScale(float worldScale)
{
    m_sparks->Place().SetScale(SparksScale() / worldScale);
}

void TournamentsLeaderboardsScreenView::SetParticleGravityModifierMultiplier(float worldScale)
{
    m_sparks->SetGravity(m_sparksGravity * (SparksScale() / worldScale));
}

/// Of the world, and once more its own.
float TournamentsLeaderboardsScreenView::SparksScale() const
{
    const engine::Matrix& toWorld = m_sparks->Place().ToWorld();
    return ((toWorld * engine::Vector2{1, 0}) - (toWorld * engine::Vector2{})).X *
           m_sparks->Place().Scale().X;
}

void TournamentsLeaderboardsScreenView::ShowTabs()
{
    const int count = int(m_tournament->Leaderboards().size());
    for (int i = 0; i < count && count > 1; ++i)
        m_tabs->SetControlsItemCount(i, i != m_lastTab && m_tournament->HasNewPlace(std::size_t(i)) ? 1 : 0);
}

void TournamentsLeaderboardsScreenView::OpenTab(int index)
{
    if (index == m_lastTab || !m_tournament) return;

    Board().HideLeaderboard();
    m_lastTab = index;
    m_tabs->SelectControl(index, true);
    ShowBoard();
}

void TournamentsLeaderboardsScreenView::ShowBoard()
{
    const auto index = std::size_t(m_lastTab);
    const LeaderboardData& data = m_tournament->Leaderboards()[index];
    const PlayerPlace seen = m_tournament->SeenPlaceIn(index);
    m_tournament->SeeLeaderboard(index);
    ShowTabs();
    Board().ShowLeaderboard(data, m_tournament->TrophiesOf(data.Type), seen, m_countsPoints);
}

void TournamentsLeaderboardsScreenView::UpdateLeaderboards()
{
    if (!m_tournament) return;

    m_timer->Start(core::VTime::Now().AddSeconds(double(m_tournament->SecondsLeft())), true);
    if (Board().IsAnimating())
        m_isUpdateWaiting = true;
    else
        ShowBoard();
}

void TournamentsLeaderboardsScreenView::FinishTournament(ui::Action onShown)
{
    m_timer->Start(core::VTime::Now(), true);
    // A page that is being turned would take the place of the one whose end is waited for.
    m_pages->Scroll().SetTakesFinger(false);
    m_pages->MoveToPage(m_lastTab);
    if (Board().IsAnimating())
        m_onLastPlaceShown = std::move(onShown);
    else
        Board().ShowPlayer(std::move(onShown));
}

void TournamentsLeaderboardsScreenView::HideLogic(const ui::Action& onComplete)
{
    m_onLastPlaceShown = {};
    m_isUpdateWaiting = false;
    m_timer->Stop();
    m_tournament.reset();
    for (const auto& board : m_boards)
        board->HideLeaderboard();
    const auto* tournaments = TournamentsController::Instance();
    if (tournaments && tournaments->Services.Avatars) tournaments->Services.Avatars->UnloadUnusedAvatars();
    TournamentsCalibrationScreenView::HideLogic(onComplete);
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::TournamentsLeaderboardsScreenView>;
template struct engine::Registered<modules::tournaments::TournamentsLeaderboardsModalScreenView>;
