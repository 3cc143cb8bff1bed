#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/screen/LeaderboardView.h"
#include "ui/kit/AbstractWidgetController.h"

namespace modules::tournaments
{

/// A place and how it has changed, or a number of points.
class TournamentsWidgetRow final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Label", &TournamentsWidgetRow::m_label);
        type("Value", &TournamentsWidgetRow::m_value);
        type("Change", &TournamentsWidgetRow::m_change);
        type("ChangeText", &TournamentsWidgetRow::m_changeText);
        type("Up", &TournamentsWidgetRow::m_up);
        type("Down", &TournamentsWidgetRow::m_down);
        type("Offline", &TournamentsWidgetRow::m_offline);
    }

    /// A value that isn't known yet is offline.
    void Show(const std::string& label, int value, int change, bool isKnown);

private:
    engine::ObjectRef<engine::Text> m_label;
    engine::ObjectRef<engine::Text> m_value;
    engine::ObjectRef<engine::Image> m_change;
    engine::ObjectRef<engine::Text> m_changeText;
    engine::ObjectRef<engine::Object> m_up;
    engine::ObjectRef<engine::Object> m_down;
    engine::ObjectRef<engine::Object> m_offline;
};

/// Whether the window around the card is to bring it into sight.
enum class TournamentsWidgetScrollState
{
    Animation, ///< something will move there
    NoInternet,
    NoScroll,
};

/// How the player is doing, at the end of a match. It is as high as what it says.
class TournamentsWidgetController final : public ui::AbstractWidgetController
{
public:
    static void Describe(auto& type)
    {
        type("Group", &TournamentsWidgetController::m_group);
        type("Title", &TournamentsWidgetController::m_title);
        type("SeeAllButton", &TournamentsWidgetController::m_seeAllButton);
        type("Calibration", &TournamentsWidgetController::m_calibration);
        type("Rows", &TournamentsWidgetController::m_rows);
        type("HeightOfRows", &TournamentsWidgetController::m_heightOfRows);
        type("HeightOfText", &TournamentsWidgetController::m_heightOfText);
        type("HeightOfList", &TournamentsWidgetController::m_heightOfList);
        type("Board", &TournamentsWidgetController::m_board);
        type("Offline", &TournamentsWidgetController::m_offline);
        type("Loading", &TournamentsWidgetController::m_loading);
        type("RetryButton", &TournamentsWidgetController::m_retryButton);
    }

    /// It says something else, and may be higher or lower.
    engine::Event<TournamentsWidgetController> OnWidgetStateChanged;
    /// Once, as soon as it is known.
    engine::Event<TournamentsWidgetController, TournamentsWidgetScrollState> OnTournamentDataLoaded;
    // Of the newer form.
    engine::Event<TournamentsWidgetController, bool> OnAnimatingStateChanged;
    /// True when the player's row has arrived, false when there is no connection.
    engine::Event<TournamentsWidgetController, bool> OnEndStateChanged;

    /// For a newer form, before it is shown: in place of the numbers it has the rows around the player in one
    /// of the leaderboards. With `isPlayAnimation` the player's own row waits in the place that was seen
    /// last.
    void SetWidgetConfiguration(bool isNewWidget, bool isPlayAnimation, LeaderboardType type);
    /// That row moves to the present place, once.
    void TryPlayAnimation();
    bool IsLoadedDataTournament() const { return m_scrollState.has_value(); }
    TournamentsWidgetScrollState WidgetScrollState() const
    {
        return m_scrollState.value_or(TournamentsWidgetScrollState::NoScroll);
    }

    engine::CanvasGroup& Group() const override { return *m_group; }
    engine::Object& ContentParent() const override { return Owner(); }
    void Init() override;
    void Subscribe() override;
    void Unsubscribe() override { m_buttons.clear(); }
    void Show() override;
    void Hide() override;
    bool GetWidgetStateOnShow() const override;

private:
    /// The newer form has one of these.
    enum class WidgetState
    {
        Show,
        NoInternet,
        Loading,
    };

    void Update();
    void UpdateShown();
    void ShowTournament(TournamentEvent& tournament);
    void ShowCalibration(const TournamentEvent& tournament);
    void ShowRows(const TournamentEvent& tournament);
    void ShowFace(WidgetState state);
    void UpdateBoard(TournamentEvent& tournament);
    void FollowBoard();
    /// With the row still to come.
    bool HasNewPlace(const TournamentEvent& tournament) const;
    void TellDataLoaded();
    void SetScrollState(TournamentsWidgetScrollState state);
    engine::Routine WaitForConnection();
    void ShowNoInternet();
    void Retry();
    void Tell(TournamentsAnalytics::PopupType screen) const;

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::Button> m_seeAllButton;
    engine::ObjectRef<engine::Text> m_calibration;
    std::vector<engine::ObjectRef<TournamentsWidgetRow>> m_rows;
    float m_heightOfRows = 118;
    float m_heightOfText = 98;
    float m_heightOfList = 198;
    engine::ObjectRef<LeaderboardView> m_board;
    engine::ObjectRef<engine::Object> m_offline;
    engine::ObjectRef<engine::Object> m_loading;
    engine::ObjectRef<engine::Button> m_retryButton;
    bool m_isNewWidget = false;
    bool m_isPlayAnimation = false;
    bool m_hasBoard = false; ///< the newer form, once there is a place
    std::size_t m_leaderboard = 0;
    WidgetState m_state = WidgetState::Loading;
    std::optional<TournamentsWidgetScrollState> m_scrollState;
    engine::RoutineHandle m_connecting;
    engine::Subscription m_moving;
    engine::Subscriptions m_buttons;
    engine::Subscription m_tournamentUpdated;
};

} // namespace modules::tournaments
