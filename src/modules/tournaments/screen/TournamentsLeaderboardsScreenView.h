#pragma once

#include "engine/particles/ParticleSystem.h"
#include "modules/common/CountdownText.h"
#include "modules/tournaments/screen/LeaderboardView.h"
#include "modules/tournaments/screen/TournamentsCalibrationScreen.h"
#include "ui/controls/CountedTabs.h"
#include "ui/controls/PagesViewer.h"

namespace modules::tournaments
{

/// The time left, and a page for each leaderboard.
class TournamentsLeaderboardsScreenView : public TournamentsCalibrationScreenView
{
public:
    static void Describe(auto& type)
    {
        TournamentsCalibrationScreenView::Describe(type);
        type("Timer", &TournamentsLeaderboardsScreenView::m_timer);
        type("Tabs", &TournamentsLeaderboardsScreenView::m_tabs);
        type("Sheet", &TournamentsLeaderboardsScreenView::m_sheet);
        type("PlaceWithoutTabs", &TournamentsLeaderboardsScreenView::m_placeWithoutTabs);
        type("Pages", &TournamentsLeaderboardsScreenView::m_pages);
        type("Boards", &TournamentsLeaderboardsScreenView::m_boards);
        type("Sparks", &TournamentsLeaderboardsScreenView::m_sparks);
        type.Optional("BesideButton", &TournamentsLeaderboardsScreenView::m_besideButton);
    }

    /// The player has chosen another leaderboard.
    engine::Event<TournamentsLeaderboardsScreenView, int> TabClicked;

    void ConfigureView(std::shared_ptr<TournamentEvent> tournament, bool countsPoints);
    /// There are newer places. A row that moves comes to its end first.
    void UpdateLeaderboards();
    /// Shows the player's last place; then it calls back.
    void FinishTournament(ui::Action onShown);
    void ShowTexts();
    void SetParticleScale(float worldScale);
    void SetParticleGravityModifierMultiplier(float worldScale);
    /// All around a sheet; null where the screen is full.
    engine::Button* BesideButton() const { return m_besideButton.Get(); }

protected:
    void OnCreated() override;
    void HideLogic(const ui::Action& onComplete) override;

private:
    float SparksScale() const;
    void ShowTabs();
    void OpenTab(int index);
    void ShowBoard();
    LeaderboardView& Board() const { return *m_boards[std::size_t(m_lastTab)]; }

    engine::ObjectRef<common::CountdownText> m_timer;
    engine::ObjectRef<ui::CountedTabs> m_tabs;
    engine::ObjectRef<engine::Object> m_sheet;
    engine::ObjectRef<engine::Object> m_placeWithoutTabs;
    float m_roomForButton = 0; ///< below the list
    engine::ObjectRef<ui::PagesViewer> m_pages;
    std::vector<engine::ObjectRef<LeaderboardView>> m_boards;
    engine::ObjectRef<engine::ParticleSystem> m_sparks;
    engine::Vector2 m_sparksGravity;
    engine::ObjectRef<engine::Button> m_besideButton;
    std::shared_ptr<TournamentEvent> m_tournament;
    bool m_countsPoints = false;
    int m_lastTab = 0;
    bool m_isUpdateWaiting = false;
    ui::Action m_onLastPlaceShown;
    engine::Subscriptions m_subscriptions;
};

/// A look from within a game: on tablets a sheet over what was there.
class TournamentsLeaderboardsModalScreenView final : public TournamentsLeaderboardsScreenView
{
};

} // namespace modules::tournaments
