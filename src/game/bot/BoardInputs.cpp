#include "game/bot/BoardInputs.h"

namespace game
{

BoardInputs::BoardInputs(const Position& from, const Position& to)
{
    for (std::uint32_t points = from.DifferingPoints(to); points != 0; points &= points - 1)
    {
        const int point = std::countr_zero(points);
        AddPoint(point, from.Points[point], to.Points[point]);
    }
    const auto addOutside = [this](int input, int change, float share)
    {
        if (change != 0) Add(input, float(change) * share);
    };
    constexpr float BorneOffShare = 1.f / Position::CheckersCount;
    addOutside(Bar, to.OnBar - from.OnBar, 0.5f);
    addOutside(BorneOff, to.BorneOff - from.BorneOff, BorneOffShare);
    addOutside(Opponent + Bar, to.OpponentOnBar - from.OpponentOnBar, 0.5f);
    addOutside(Opponent + BorneOff, to.OpponentBorneOff - from.OpponentBorneOff, BorneOffShare);
}

void BoardInputs::AddPoint(int point, int checkers, int checkersAfter)
{
    const int direction = checkers < checkersAfter ? 1 : -1;
    for (; checkers != checkersAfter; checkers += direction)
    {
        // One of our checkers comes or goes, or one of the opponent's, who count down.
        const int upper = std::max(checkers, checkers + direction), lower = upper - 1;
        const bool isOwn = upper > 0;
        const int number = isOwn ? upper : -lower;
        const int input = (isOwn ? 0 : Opponent) + 4 * point + std::min(number, 4) - 1;
        Add(input, float(isOwn ? direction : -direction) * (number > 3 ? 0.5f : 1.f));
    }
}

} // namespace game
