#include "game/dices/DoubletsCycle.h"

namespace game
{

DoubletsCycle DoubletsCycle::Begin(Opening opening, engine::Random& random)
{
    const int moveIndex = opening == Opening::ByThisSide ? 1 : 0;
    return {moveIndex, random.Range(moveIndex, ThrowsCount)};
}

RandomDices DoubletsCycle::Throw(engine::Random& random)
{
    const int first = random.Range(1, 7);
    int second = first;
    if (MoveIndex != GrantedIndex)
    {
        second = random.Range(1, 6);
        if (second >= first) ++second;
    }
    if (++MoveIndex >= ThrowsCount) *this = Begin(Opening::ByOther, random);
    return {first, second};
}

} // namespace game
