#include "game/bot/SelfPlay.h"

namespace game
{

Position PlayThrow(const Position& position, RandomDices thrown, BotMovesSystem& player)
{
    const int dices[] = {thrown.First, thrown.Second, thrown.First, thrown.First};
    const std::vector<int> playable = PlayableDices(position, {dices, thrown.IsDoublet() ? 4u : 2u});

    Position after = position;
    for (const BotMove& move : player.GetMovesSequence(position, playable).Moves)
        after.Move(move.From, move.Dice);
    return after;
}

SelfPlayedGame PlayGame(
    std::array<BotMovesSystem*, 2> players, int first, const std::function<RandomDices(int side)>& throwDices)
{
    RandomDices thrown = throwDices(first);
    while (thrown.IsDoublet())
        thrown = throwDices(first);

    int side = first;
    Position position = PlayThrow(Position::Start(), thrown, *players[side]);
    int turns = 1;
    for (; !position.IsHomeFull(); ++turns)
    {
        side = 1 - side;
        position = PlayThrow(position.Turned(), throwDices(side), *players[side]);
    }
    return {side, position.PointsMultiplier(), turns};
}

} // namespace game
