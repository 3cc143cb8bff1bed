#include "game/turn/MovesController.h"

#include "game/GameContext.h"
#include "game/dices/DicesController.h"

#include <numeric>

namespace game
{

namespace
{

int SumOf(std::span<const int> dices)
{
    return std::accumulate(dices.begin(), dices.end(), 0);
}

} // namespace

void MovesController::SetMoves(PlayerBase& player) const
{
    player.Moves.clear();
    const DroppedDices& dices = player.DroppedDices;
    if (dices.Dices.empty()) return;

    const auto steps = GetSteps(dices);
    const OwnerTypes side = player.OwnerType();
    if (m_game.Board.Bar(side).CheckersCount() > 0)
    {
        player.Moves.push_back(GetMoveFromBar(player, steps));
        return;
    }

    for (int id = 0; id < Station::StationsCount; ++id)
        if (Station& station = m_game.Board.Station(id); station.OwnerType() == side)
            player.Moves.push_back(GetMoveFromStation(station, dices, steps));
}

void MovesController::SetPlayableDices(PlayerBase& player) const
{
    DroppedDices& dices = player.DroppedDices;
    const auto playable = PlayableDices(m_game.Board.ToPosition(player.OwnerType()), dices.Dices);
    if (playable.size() == dices.Dices.size()) return;

    auto rest = playable;
    std::vector<int> unplayable;
    for (const int value : dices.Dices)
        if (const auto found = std::ranges::find(rest, value); found != rest.end())
            rest.erase(found);
        else
            unplayable.insert(unplayable.begin(), value);
    dices.CanNotUseDices.insert(dices.CanNotUseDices.end(), unplayable.begin(), unplayable.end());
    dices.Dices = playable;
    if (!playable.empty()) m_dices.SetSecondDiceValue(player.OwnerType(), playable.front());
}

/// The shortest first.
std::vector<std::vector<int>> MovesController::GetSteps(const DroppedDices& dropped) const
{
    const std::vector<int>& dices = dropped.Dices;
    std::vector<std::vector<int>> steps{{dices[0]}};
    if (dices.size() > 1 && dices[1] != dices[0]) steps.push_back({dices[1]});

    if (m_game.Rules.AreDicesJoined())
        for (std::size_t count = 2; count <= dices.size(); ++count)
            steps.emplace_back(dices.begin(), dices.begin() + std::ptrdiff_t(count));

    std::ranges::sort(steps, {}, SumOf);
    return steps;
}

Move MovesController::GetMoveFromBar(PlayerBase& player, std::span<const std::vector<int>> steps) const
{
    Bar& bar = m_game.Board.Bar(player.OwnerType());
    Move move{&bar};
    const std::size_t count = player.DroppedDices.IsDoublet ? 1 : std::min<std::size_t>(2, steps.size());
    for (const auto& dices : steps.first(count))
    {
        Station& target = m_game.Board.Station(bar.Id() + DirectionOf(player.OwnerType()) * dices[0]);
        (target.IsFreeFor(player.OwnerType()) ? move.To : move.Busy).push_back({&target, dices});
    }
    return move;
}

Move MovesController::GetMoveFromStation(
    Station& station, const DroppedDices& dropped, std::span<const std::vector<int>> steps) const
{
    const OwnerTypes side = station.OwnerType();
    const int direction = DirectionOf(side);
    const bool isAllAtHome = m_game.Board.IsAllCheckersAtHome(side);
    Move move{&station};
    for (std::size_t i = 0; i < steps.size(); ++i)
    {
        Step step{nullptr, steps[i]};
        const int shift = SumOf(step.Dices);
        Station* target = m_game.Board.FindStation(station.Id() + direction * shift);

        // On its way a checker lands where the first die takes it; on the other die's point when that is
        // blocked.
        if (step.Dices.size() == 2 && step.Dices[0] != step.Dices[1])
        {
            const Station* landing = m_game.Board.FindStation(station.Id() + direction * step.Dices[0]);
            if (landing && !landing->IsFreeFor(side)) std::swap(step.Dices[0], step.Dices[1]);
        }

        if (target)
        {
            step.Holder = target;
            const bool isWayBlocked = dropped.IsDoublet ? !move.Busy.empty() : move.Busy.size() >= 2;
            const bool isBlocked = !target->IsFreeFor(side) || isWayBlocked;
            (isBlocked ? move.Busy : move.To).push_back(std::move(step));
            continue;
        }

        if (!isAllAtHome) break;

        const bool isWayFree = move.Busy.empty() || (move.Busy.size() == 1 && !dropped.IsDoublet);
        if (isWayFree && CanBearOff(station, shift, step.Dices.size() > 1))
        {
            step.Holder = &m_game.Board.Home(side);
            move.To.push_back(std::move(step));
        }
        break;
    }
    return move;
}

/// With more than it needs, only the rearmost checker, and only with one die.
bool MovesController::CanBearOff(const Station& from, int shift, bool isCombined) const
{
    const OwnerTypes side = from.OwnerType();
    const int direction = DirectionOf(side);
    const int home = HomeOf(side);
    if (from.Id() + direction * shift == home) return true;
    if (isCombined) return false;

    for (int id = home - direction * Station::HomeStationsCount; id != from.Id(); id += direction)
        if (m_game.Board.Station(id).OwnerType() == side) return false;
    return true;
}

} // namespace game
