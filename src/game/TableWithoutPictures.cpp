#include "game/TableWithoutPictures.h"

namespace game
{

float TableWithoutPictures::CheckerView::MoveToPosition(
    engine::Vector3, std::function<void()> onFinish, Motion motion)
{
    if (motion == Motion::Instant)
    {
        onFinish();
        return 0;
    }

    ++Board.MovingCheckers;
    Board.Call(
        [this, onFinish = std::move(onFinish)]
        {
            --Board.MovingCheckers;
            onFinish();
            Board.Land(Owner);
        });
    return 0;
}

TableWithoutPictures::BoardView::BoardView(const Soon& soon) : Call(soon)
{
    for (const OwnerTypes owner : {OwnerTypes::White, OwnerTypes::Black})
    {
        for (int i = 0; i < 15; ++i)
            Checkers[Index(owner)].emplace_back(*this, owner);
        for (int i = 0; i < 4; ++i)
            Dices[Index(owner)].emplace_back(soon);
    }
}

void TableWithoutPictures::BoardView::PlayThrow(OwnerTypes, DiceTypes, bool, ThrowSteps steps)
{
    Call(std::move(steps.OnStart));
    Call(std::move(steps.OnOneFrameBeforeFinish));
    Call(std::move(steps.OnFinish));
}

} // namespace game
