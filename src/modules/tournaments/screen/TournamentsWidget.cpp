#include "modules/tournaments/screen/TournamentsWidget.h"

#include "engine/Type.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"
#include "modules/tournaments/screen/TournamentsUiController.h"
#include "platform/Application.h"
#include "themes/ThemeManager.h"

namespace modules::tournaments
{

void TournamentsWidgetRow::Show(const std::string& label, int value, int change, bool isKnown)
{
    const auto* texts = localization::LocalizationControllerBase::Instance();
    m_label->SetText(localization::TextOf(label));
    m_value->SetText(
        texts ? texts->NumberFormatter().FormatNumber(std::int64_t(value)) : std::to_string(value));
    m_value->Owner().SetActive(isKnown);
    m_offline->SetActive(!isKnown);
    m_change->Owner().SetActive(isKnown && change != 0);
    m_changeText->SetText(std::to_string(std::abs(change)));
    m_up->SetActive(change > 0);
    m_down->SetActive(change < 0);
    const auto tint = [](engine::Graphic& graphic, const char* key)
    {
        if (const auto colour = themes::ThemeManager::GetColorStatic(key)) graphic.SetColour(*colour);
    };
    tint(*m_change, change > 0 ? "tn_widget_asc" : "tn_widget_desc");
    tint(*m_changeText, change > 0 ? "on_good" : "on_alert");
}

void TournamentsWidgetController::SetWidgetConfiguration(
    bool isNewWidget, bool isPlayAnimation, LeaderboardType type)
{
    m_isNewWidget = isNewWidget;
    m_isPlayAnimation = isNewWidget && isPlayAnimation;
    m_leaderboard = type == LeaderboardType::max_score ? 1 : 0;
    m_state = WidgetState::Loading;
    m_moving = m_board->AnimatingChanged.Subscribe([this] { FollowBoard(); });
    Update();
}

void TournamentsWidgetController::TryPlayAnimation()
{
    if (m_isPlayAnimation && m_state == WidgetState::Show) m_board->Move();
}

void TournamentsWidgetController::Init()
{
    Update();
}

bool TournamentsWidgetController::GetWidgetStateOnShow() const
{
    const auto* tournaments = TournamentsController::Instance();
    return tournaments && tournaments->Events.HasActiveAndVisibleTournament();
}

void TournamentsWidgetController::Subscribe()
{
    m_buttons.Listen(m_seeAllButton->Clicked,
        []
        {
            auto* ui = TournamentsUiController::Instance();
            ui->OnWidgetClicked();
        });
    m_buttons.Listen(m_retryButton->Clicked, [this] { Retry(); });
}

void TournamentsWidgetController::Show()
{
    const bool isShown = GetWidgetStateOnShow();
    Owner().SetActive(isShown);
    if (!isShown) return TellHidden();

    UpdateShown();
    m_tournamentUpdated =
        TournamentsController::Instance()->Events.TournamentUpdated.Subscribe([this] { UpdateShown(); });
    constexpr float Rise = 24;
    m_group->SetOpacity(0);
    engine::Tween::Fade(*m_group, 1, 0.6);
    engine::Placement& drawing = m_title->Owner().Parent()->Place();
    const engine::Vector2 place = drawing.AnchoredPosition();
    drawing.SetAnchoredPosition({place.X, place.Y - Rise});
    engine::Tween::MoveAnchored(*m_title->Owner().Parent(), place, 0.3);
    TellShown();
}

void TournamentsWidgetController::Hide()
{
    m_tournamentUpdated = {};
    TellHidden();
    m_connecting.Stop();
    if (std::exchange(m_state, WidgetState::Loading) == WidgetState::Show) m_board->HideLeaderboard();
}

void TournamentsWidgetController::Update()
{
    const auto* tournaments = TournamentsController::Instance();
    const auto current = tournaments ? tournaments->Events.Current() : nullptr;
    m_seeAllButton->Owner().SetActive(current && current->State() == TournamentState::Active);
    if (current)
    {
        ShowTournament(*current);
        OnWidgetStateChanged.Raise();
    }
}

void TournamentsWidgetController::UpdateShown()
{
    Update();
    TellDataLoaded();
}

void TournamentsWidgetController::ShowTournament(TournamentEvent& tournament)
{
    const bool isCalibrated = tournament.IsCalibrated() && !tournament.Leaderboards().empty();
    m_hasBoard = m_isNewWidget && isCalibrated;
    const bool hasSeveral = isCalibrated && !m_hasBoard && tournament.Leaderboards().size() > 1;
    m_title->SetText(
        localization::TextOf(hasSeveral ? "tournaments_widget_title_1" : "tournaments_widget_title"));
    m_calibration->Owner().SetActive(!isCalibrated);
    for (const auto& row : m_rows)
        row->Owner().SetActive(isCalibrated && !m_hasBoard);
    Place().SetSize(engine::Axis::Vertical, m_hasBoard     ? m_heightOfList
                                            : isCalibrated ? m_heightOfRows
                                                           : m_heightOfText);
    ShowFace(m_state);
    if (m_hasBoard)
        UpdateBoard(tournament);
    else if (isCalibrated)
        ShowRows(tournament);
    else
        ShowCalibration(tournament);
}

void TournamentsWidgetController::ShowCalibration(const TournamentEvent& tournament)
{
    const int left = tournament.CalibrationGamesLeft();
    m_calibration->SetText(tournament.IsWaitingForUpdate()
                               ? localization::TextOf("tournaments_widget_calibration_no_internet")
                           : left == 1 ? localization::TextOf("tournaments_widget_calibration_1")
                                       : localization::TextOf("tournaments_widget_calibration", left));
}

void TournamentsWidgetController::ShowRows(const TournamentEvent& tournament)
{
    const auto showPlace = [&](std::size_t board, const char* label)
    {
        const PlayerPlace place = tournament.PlaceIn(board);
        m_rows[board]->Show(label, place.Rank + 1, place.Delta, !tournament.IsWaitingForUpdate());
    };
    const bool hasSeveral = tournament.Leaderboards().size() > 1;
    showPlace(0, hasSeveral ? "tournaments_widget_total_score" : "tournaments_widget_position");
    if (hasSeveral)
        showPlace(1, "tournaments_widget_best_score");
    else
        m_rows[1]->Show("tournaments_widget_score", tournament.LocalTotalScore(), 0, true);
}

void TournamentsWidgetController::ShowFace(WidgetState state)
{
    m_state = state;
    m_board->Owner().SetActive(m_hasBoard && state == WidgetState::Show);
    m_offline->SetActive(m_hasBoard && state == WidgetState::NoInternet);
    m_loading->SetActive(m_hasBoard && state == WidgetState::Loading);
}

void TournamentsWidgetController::UpdateBoard(TournamentEvent& tournament)
{
    if (m_state == WidgetState::Show) return; // it moves once

    m_leaderboard = std::min(m_leaderboard, tournament.Leaderboards().size() - 1);
    tournament.VisitLeaderboards();
    if (tournament.IsWaitingForUpdate())
    {
        if (m_state == WidgetState::Loading && !m_connecting.IsRunning())
            m_connecting = StartRoutine(WaitForConnection());
        return;
    }
    m_connecting.Stop();
    ShowFace(WidgetState::Show);
    const LeaderboardData& data = tournament.Leaderboards()[m_leaderboard];
    const bool moves = m_isPlayAnimation && HasNewPlace(tournament);
    m_board->ShowLeaderboard(data, tournament.TrophiesOf(data.Type),
        moves ? tournament.SeenPlaceIn(m_leaderboard) : tournament.PlaceIn(m_leaderboard), false);
    if (!moves) tournament.SeeLeaderboard(m_leaderboard);
}

bool TournamentsWidgetController::HasNewPlace(const TournamentEvent& tournament) const
{
    const int seen = tournament.SeenPlaceIn(m_leaderboard).Rank;
    return seen >= 0 && seen != tournament.PlaceIn(m_leaderboard).Rank;
}

void TournamentsWidgetController::FollowBoard()
{
    const bool isAnimating = m_board->IsAnimating();
    m_seeAllButton->SetIsInteractable(!isAnimating);
    if (isAnimating)
        Tell(TournamentsAnalytics::PopupType::tr_lb_anim);
    else
    {
        OnEndStateChanged.Raise(true);
        const auto* tournaments = TournamentsController::Instance();
        if (tournaments && tournaments->Events.Current())
            tournaments->Events.Current()->SeeLeaderboard(m_leaderboard);
    }
    OnAnimatingStateChanged.Raise(isAnimating);
}

void TournamentsWidgetController::TellDataLoaded()
{
    if (IsLoadedDataTournament()) return;

    const auto tournament = TournamentsController::Instance()->Events.Current();
    const bool isOnline = platform::Application::Current().HasNetwork();
    if (!isOnline)
    {
        SetScrollState(TournamentsWidgetScrollState::NoInternet);
        if (m_hasBoard) ShowNoInternet();
    }
    if (!tournament || tournament->IsWaitingForUpdate()) return;

    const bool moves = m_isPlayAnimation && tournament->IsCalibrated() ? HasNewPlace(*tournament) : !isOnline;
    SetScrollState(moves ? TournamentsWidgetScrollState::Animation : TournamentsWidgetScrollState::NoScroll);
}

void TournamentsWidgetController::SetScrollState(TournamentsWidgetScrollState state)
{
    m_scrollState = state;
    OnTournamentDataLoaded.Raise(state);
}

engine::Routine TournamentsWidgetController::WaitForConnection()
{
    constexpr double LoaderTime = 5;
    co_await engine::Seconds(LoaderTime);
    ShowNoInternet(); // or the leaderboard would be there
}

void TournamentsWidgetController::ShowNoInternet()
{
    m_connecting.Stop();
    ShowFace(WidgetState::NoInternet);
    Tell(TournamentsAnalytics::PopupType::tr_no_connection);
    OnEndStateChanged.Raise(false);
}

void TournamentsWidgetController::Retry()
{
    auto* tournaments = TournamentsController::Instance();
    if (!tournaments || !tournaments->Events.Current()) return;

    ShowFace(WidgetState::Loading);
    m_connecting = StartRoutine(WaitForConnection());
    TournamentsAnalytics::TournamentScreenAction(tournaments->Events.Current()->Name(),
        TournamentsAnalytics::PopupType::tr_no_connection, TournamentsAnalytics::CloseAction::retry);
    tournaments->Backend.TrySendRequestToServer(RequestReason::click);
}

void TournamentsWidgetController::Tell(TournamentsAnalytics::PopupType screen) const
{
    const auto* tournaments = TournamentsController::Instance();
    if (tournaments && tournaments->Events.Current())
        TournamentsAnalytics::TournamentScreen(tournaments->Events.Current()->Name(), screen, "widget");
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::TournamentsWidgetRow>;
template struct engine::Registered<modules::tournaments::TournamentsWidgetController>;
