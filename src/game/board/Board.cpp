#include "game/board/Board.h"

namespace game
{

using enum OwnerTypes;

Board::Board(IBoardView& view)
    : m_view(view), m_whiteBar(White, view.Bar(White)), m_blackBar(Black, view.Bar(Black)),
      m_whiteHome(White, view.Home(White)), m_blackHome(Black, view.Home(Black))
{
    for (int id = 0; id < game::Station::StationsCount; ++id)
        m_stations.emplace_back(id, view.Station(id)).SetState(StationStates::Normal);
    for (int i = 0; i < Position::CheckersCount; ++i)
        for (const OwnerTypes owner : {White, Black})
            m_checkers.push_back({view.Checker(owner, i), owner});
}

void Board::Init(const profile::BoardData& data)
{
    if (!data.HasProgress()) throw std::invalid_argument("The board's record isn't whole");

    Clear();
    for (const OwnerTypes owner : {White, Black})
        for (const int id : owner == White ? data.WhiteCheckers : data.BlackCheckers)
        {
            CheckerHolder& holder = id == HomeOf(owner)  ? static_cast<CheckerHolder&>(Home(owner))
                                    : id == BarOf(owner) ? static_cast<CheckerHolder&>(Bar(owner))
                                                         : Station(id);
            holder.AddChecker(FreeChecker(owner), Motion::Instant, MoveSound::Silent);
        }
    Initialized.Raise();
}

profile::BoardData Board::ToData() const
{
    profile::BoardData data;
    for (const Checker& checker : m_checkers)
        (checker.OwnerType == White ? data.WhiteCheckers : data.BlackCheckers)
            .push_back(checker.Holder ? checker.Holder->Id() : HomeOf(checker.OwnerType));
    return data;
}

Position Board::ToPosition(OwnerTypes side) const
{
    const OwnerTypes opponent = GetOppositeOwnerType(side);
    Position position;
    for (const game::Station& station : m_stations)
    {
        const int place = PointSeenBy(side, station.Id());
        const int count = station.CheckersCount();
        position.Points[std::size_t(place)] = std::int8_t(station.OwnerType() == side ? count : -count);
    }
    position.OnBar = std::int8_t(Bar(side).CheckersCount());
    position.BorneOff = std::int8_t(Home(side).CheckersCount());
    position.OpponentOnBar = std::int8_t(Bar(opponent).CheckersCount());
    position.OpponentBorneOff = std::int8_t(Home(opponent).CheckersCount());
    return position;
}

game::Station* Board::FindStation(int id)
{
    return id >= 0 && id < game::Station::StationsCount ? &Station(id) : nullptr;
}

CheckerHolder& Board::HolderOf(OwnerTypes side, int place)
{
    if (place == Position::Bar) return Bar(side);
    if (place < 0) return Home(side);
    return Station(PointSeenBy(side, place));
}

int Board::GetHomeCheckersCount(OwnerTypes owner) const
{
    int count = 0;
    for (int i = 0; i < game::Station::HomeStationsCount; ++i)
    {
        const game::Station& station = m_stations[std::size_t(PointSeenBy(owner, i))];
        if (station.OwnerType() == owner) count += station.CheckersCount();
    }
    return count;
}

int Board::GetCheckersCountAtHome(OwnerTypes owner) const
{
    return Home(owner).CheckersCount() + GetHomeCheckersCount(owner);
}

bool Board::IsAllCheckersAtHome(OwnerTypes owner) const
{
    return GetCheckersCountAtHome(owner) == Position::CheckersCount;
}

bool Board::IsThereAnyIntersections() const
{
    int rearmostWhite = -1, rearmostBlack = 24;
    for (const Checker& checker : m_checkers)
        if (!checker.Holder)
            continue;
        else if (checker.OwnerType == White)
            rearmostWhite = std::max(rearmostWhite, checker.Holder->Id());
        else
            rearmostBlack = std::min(rearmostBlack, checker.Holder->Id());
    return rearmostBlack < rearmostWhite;
}

void Board::Clear()
{
    for (game::Station& station : m_stations)
        station.Clear();
    for (Checker& checker : m_checkers)
        checker.Remove();
    for (const OwnerTypes owner : {White, Black})
    {
        Bar(owner).Clear();
        Home(owner).Clear();
    }
}

Checker& Board::FreeChecker(OwnerTypes owner)
{
    return *std::ranges::find_if(m_checkers,
        [owner](const Checker& checker) { return checker.OwnerType == owner && !checker.Holder; });
}

} // namespace game
