#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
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
        type("RetryButton", &TournamentsWidgetController::m_retryButton);
    }

    /// Before it is made: in place of the numbers it shows the rows around the player, whose own one may move
    /// from the place that was seen last.
    void SetWidgetConfiguration(bool isNewWidget, bool isPlayAnimation);

    engine::CanvasGroup& Group() const override { return *m_group; }
    engine::Object& ContentParent() const override { return Owner(); }
    void Init() override;
    void Subscribe() override;
    void Unsubscribe() override { m_buttons.clear(); }
    void Show() override;
    void Hide() override;
    bool GetWidgetStateOnShow() const override;

private:
    void Update();
    void UpdateBoard(TournamentEvent& tournament);
    void Retry();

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
    engine::ObjectRef<engine::Button> m_retryButton;
    bool m_isNewWidget = false;
    bool m_isPlayAnimation = false;
    bool m_isBoardShown = false;
    engine::Subscriptions m_buttons;
    engine::Subscription m_tournamentUpdated;
};

} // namespace modules::tournaments
