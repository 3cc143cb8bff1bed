#include "modules/tournaments/screen/TournamentsWidget.h"

#include "engine/Type.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"
#include "modules/tournaments/screen/TournamentsUiController.h"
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

void TournamentsWidgetController::SetWidgetConfiguration(bool isNewWidget, bool isPlayAnimation)
{
    m_isNewWidget = isNewWidget;
    m_isPlayAnimation = isPlayAnimation;
    Update();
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

    Update();
    m_tournamentUpdated =
        TournamentsController::Instance()->Events.TournamentUpdated.Subscribe([this] { Update(); });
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
}

void TournamentsWidgetController::Update()
{
    const auto* tournaments = TournamentsController::Instance();
    const auto current = tournaments ? tournaments->Events.Current() : nullptr;
    m_seeAllButton->Owner().SetActive(current && current->State() == TournamentState::Active);
    if (!current) return;

    const bool isCalibrated = current->IsCalibrated() && !current->Leaderboards().empty();
    const bool isKnown = !current->IsWaitingForUpdate();
    const std::size_t boards = current->Leaderboards().size();
    m_title->SetText(
        localization::TextOf(isCalibrated && boards > 1 && !m_isNewWidget ? "tournaments_widget_title_1"
                                                                          : "tournaments_widget_title"));
    const bool hasBoard = m_isNewWidget && isCalibrated;
    m_calibration->Owner().SetActive(!isCalibrated);
    for (const auto& row : m_rows)
        row->Owner().SetActive(isCalibrated && !hasBoard);
    m_board->Owner().SetActive(hasBoard && (isKnown || m_isBoardShown));
    m_offline->SetActive(hasBoard && !isKnown && !m_isBoardShown);
    Place().SetSize(engine::Axis::Vertical, hasBoard       ? m_heightOfList
                                            : isCalibrated ? m_heightOfRows
                                                           : m_heightOfText);
    if (hasBoard) return UpdateBoard(*current);
    if (!isCalibrated)
    {
        const int left = current->CalibrationGamesLeft();
        m_calibration->SetText(!isKnown ? localization::TextOf("tournaments_widget_calibration_no_internet")
                               : left == 1 ? localization::TextOf("tournaments_widget_calibration_1")
                                           : localization::TextOf("tournaments_widget_calibration", left));
        return;
    }
    const auto showPlace = [&](std::size_t board, const char* label)
    {
        const PlayerPlace place = current->PlaceIn(board);
        m_rows[board]->Show(label, place.Rank + 1, place.Delta, isKnown);
    };
    showPlace(0, boards > 1 ? "tournaments_widget_total_score" : "tournaments_widget_position");
    if (boards > 1)
        showPlace(1, "tournaments_widget_best_score");
    else
        m_rows[1]->Show("tournaments_widget_score", current->LocalTotalScore(), 0, true);
}

/// It moves once.
void TournamentsWidgetController::UpdateBoard(TournamentEvent& tournament)
{
    if (tournament.IsWaitingForUpdate() || std::exchange(m_isBoardShown, true)) return;

    const LeaderboardData& data = tournament.Leaderboards().front();
    const PlayerPlace seen = m_isPlayAnimation ? tournament.SeenPlaceIn(0) : tournament.PlaceIn(0);
    tournament.VisitLeaderboards();
    tournament.SeeLeaderboard(0);
    m_board->ShowLeaderboard(data, tournament.TrophiesOf(data.Type), seen, false);
}

void TournamentsWidgetController::Retry()
{
    auto* tournaments = TournamentsController::Instance();
    if (!tournaments || !tournaments->Events.Current()) return;

    TournamentsAnalytics::TournamentScreenAction(tournaments->Events.Current()->Name(),
        TournamentsAnalytics::PopupType::tr_no_connection, TournamentsAnalytics::CloseAction::retry);
    tournaments->Backend.TrySendRequestToServer(RequestReason::click);
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::TournamentsWidgetRow>;
template struct engine::Registered<modules::tournaments::TournamentsWidgetController>;
