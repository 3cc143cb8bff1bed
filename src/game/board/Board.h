#pragma once

#include "game/Position.h"
#include "game/board/CheckerHolder.h"
#include "profile/records/MatchRecords.h"

#include <deque>

namespace game
{

/// The number that a point has in the `Position` of `side`; and back.
constexpr int PointSeenBy(OwnerTypes side, int point)
{
    return side == OwnerTypes::White ? point : Position::PointsCount - 1 - point;
}

/// The board of one game, with all its checkers. It drives the views and knows no rules: those read a
/// `Position`.
class Board
{
public:
    explicit Board(IBoardView& view);

    /// All checkers have new places.
    engine::Event<Board> Initialized;

    /// Puts all checkers where the record has them, at once. It must be whole.
    void Init(const profile::BoardData& data);
    profile::BoardData ToData() const;
    /// The board as `side` sees it.
    Position ToPosition(OwnerTypes side) const;

    /// None for a number beyond the points.
    game::Station* FindStation(int id);
    game::Station& Station(int id) { return m_stations.at(std::size_t(id)); }
    game::Bar& Bar(OwnerTypes owner) { return owner == OwnerTypes::White ? m_whiteBar : m_blackBar; }
    game::Home& Home(OwnerTypes owner) { return owner == OwnerTypes::White ? m_whiteHome : m_blackHome; }
    const game::Bar& Bar(OwnerTypes owner) const { return const_cast<Board*>(this)->Bar(owner); }
    const game::Home& Home(OwnerTypes owner) const { return const_cast<Board*>(this)->Home(owner); }
    const std::deque<game::Station>& Stations() const { return m_stations; }
    std::deque<Checker>& Checkers() { return m_checkers; }
    IBoardView& View() const { return m_view; }

    /// The holder that a rule means with a place of `side`'s `Position`.
    CheckerHolder& HolderOf(OwnerTypes side, int place);

    /// On the side's home board, without those borne off.
    int GetHomeCheckersCount(OwnerTypes owner) const;
    /// With those borne off.
    int GetCheckersCountAtHome(OwnerTypes owner) const;
    bool IsAllCheckersAtHome(OwnerTypes owner) const;
    /// The sides still have to pass each other.
    bool IsThereAnyIntersections() const;

private:
    void Clear();
    Checker& FreeChecker(OwnerTypes owner);

    IBoardView& m_view;
    std::deque<game::Station> m_stations;
    game::Bar m_whiteBar, m_blackBar;
    game::Home m_whiteHome, m_blackHome;
    std::deque<Checker> m_checkers; // White's and Black's in turn
};

} // namespace game
