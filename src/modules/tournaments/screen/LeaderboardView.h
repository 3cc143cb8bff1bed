#pragma once

#include "core/screen/CoreDeviceOrientationManager.h"
#include "engine/Subscriptions.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/tournaments/screen/LeaderboardPlayerEntryView.h"
#include "ui/controls/RecycledListView.h"
#include "ui/windows/WindowContracts.h"

namespace modules::tournaments
{

/// One leaderboard. The player's row moves from the place that was seen last to the present one.
class LeaderboardView final : public engine::Component, public ui::IScrollerDataProvider
{
public:
    static void Describe(auto& type)
    {
        type("Row", &LeaderboardView::m_row);
        type("RowHeight", &LeaderboardView::m_rowHeight);
        type("Shade", &LeaderboardView::m_shade);
        type("WaitsToMove", &LeaderboardView::m_waitsToMove);
    }

    /// Begins to move, or has come to its end.
    engine::Event<LeaderboardView> AnimatingChanged;
    /// The player has climbed to this place of the world.
    engine::Event<LeaderboardView, engine::Vector2> Climbed;

    bool IsAnimating() const { return m_isAnimating; }
    /// An old rank of -1 means that the player sees it for the first time. Both are counted from 0.
    void ShowLeaderboard(const LeaderboardData& leaderboard, std::vector<TournamentEvent::Trophy> trophies,
        PlayerPlace seen, bool countsPoints);
    /// The player's row leaves the place that was seen last, if it waits there.
    void Move();
    /// All that moves is at its end.
    void HideLeaderboard();
    /// Rests on the player for a second.
    void ShowPlayer(ui::Action onShown);
    void Refresh() { m_list->Refresh(); }

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    int GetCount() const override { return int(m_users.size()); }
    float GetItemSize(int) const override { return m_rowHeight; }
    std::string GetItemReference(int) const override { return m_row; }
    void FillItem(engine::Object& row, int index) override;

    TrophyType TrophyOf(int rank) const;
    void MoveUser(int from, int to);
    void Begin(engine::Routine motion);
    engine::Routine ScrollTo(int rank, double restFor, ui::Action onDone);
    engine::Routine MoveRow(int from, int to);
    void EndMovement();

    engine::ObjectRef<ui::RecycledListView> m_list;
    std::string m_row = "tournaments/player_row_phone";
    float m_rowHeight = 48;
    /// Over the upper edge while a finger scrolls, and a moment longer.
    engine::ObjectRef<engine::CanvasGroup> m_shade;
    engine::Tween m_shading;
    engine::Subscriptions m_drags;
    std::vector<LeaderboardUserData> m_users;
    std::vector<TournamentEvent::Trophy> m_trophies;
    engine::ObjectRef<engine::Object> m_movingRow;
    int m_from = -1, m_to = -1; ///< of the movement under way, or still to come
    int m_oldScore = -1;        ///< counted up to the present one; -1 when it isn't
    bool m_waitsToMove = false; ///< until `Move`
    engine::ObjectRef<core::CoreDeviceOrientationManager> m_heldOrientation;
    bool m_isAnimating = false;
    engine::RoutineHandle m_moving;
};

} // namespace modules::tournaments
