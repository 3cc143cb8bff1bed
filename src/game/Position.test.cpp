#include "game/Position.h"

#include <doctest/doctest.h>

namespace game
{

namespace
{

/// Our checkers on `own`, the others borne off; two of the opponent's on each of `blocks`, one on each of
/// `blots`.
Position PositionTestBoard(std::vector<int> own, std::vector<int> blocks = {}, std::vector<int> blots = {})
{
    Position position{.BorneOff = std::int8_t(Position::CheckersCount - own.size())};
    for (const int place : own)
        place == Position::Bar ? ++position.OnBar : ++position.Points[place];
    for (const int point : blocks)
        position.Points[point] = -2;
    for (const int point : blots)
        position.Points[point] = -1;
    return position;
}

std::vector<int> PositionTestSources(const Position& position, int pips)
{
    std::vector<int> sources;
    for (int place = Position::Bar; place >= 0; --place)
        if (position.Sources(pips) >> place & 1) sources.push_back(place);
    return sources;
}

} // namespace

TEST_CASE("Position: which checkers a die can play")
{
    struct Case
    {
        std::string_view Name;
        Position Board;
        int Dice;
        std::vector<int> Sources;
    };
    const Case cases[] = {
        {"a block stops the rearmost", Position::Start(), 5, {12, 7}},
        {"free points", Position::Start(), 4, {23, 12, 7, 5}},
        {"only the bar's checker", PositionTestBoard({24, 12, 5}, {20}), 2, {24}},
        {"a blocked entry", PositionTestBoard({24, 12, 5}, {20}), 4, {}},
        {"nobody bears off while one is outside", PositionTestBoard({6, 3, 0}), 4, {6}},
        {"exactly, and a move inside", PositionTestBoard({5, 3, 0}), 4, {5, 3}},
        {"a larger die takes the rearmost", PositionTestBoard({3, 2, 0}), 6, {3}},
        {"not from behind a checker that is stuck", PositionTestBoard({5, 3}, {0}), 5, {}},
        {"nothing is left", PositionTestBoard({}), 6, {}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(PositionTestSources(c.Board, c.Dice) == c.Sources);
    }
}

TEST_CASE("Position: which dice of a throw stay")
{
    struct Case
    {
        std::string_view Name;
        Position Board;
        std::vector<int> Dices;
        std::vector<int> Playable;
    };
    const std::vector<int> threes(4, 3), sixes(4, 6);
    const Case cases[] = {
        {"both", Position::Start(), {6, 5}, {6, 5}},
        {"both, though never together", PositionTestBoard({12}, {4}), {5, 3}, {5, 3}},
        {"one only after the other", PositionTestBoard({12}, {7}), {5, 3}, {5, 3}},
        {"one", PositionTestBoard({12}, {7, 4}), {5, 3}, {3}},
        {"none from the bar", PositionTestBoard({24, 12}, {23, 18}), {1, 6}, {}},
        {"either die bears off the last checker", PositionTestBoard({1}), {6, 5}, {6, 5}},
        {"only one of them does", PositionTestBoard({4}, {0}), {5, 4}, {5}},
        {"a doublet as far as its longest sequence", PositionTestBoard({10, 8, 0, 0}, {4, 2}), threes,
            {3, 3}},
        {"a doublet from the bar", PositionTestBoard({24, 24}, {12}), sixes, {6, 6}},
        {"a doublet that a hit opens", PositionTestBoard({23, 5, 5}, {2, 11}, {17}), sixes, {6}},
        {"all of a doublet that ends the game", PositionTestBoard({4, 1}), threes, threes},
        {"all that are left", PositionTestBoard({20}), {3, 3}, {3, 3}},
        {"no dice", Position::Start(), {}, {}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(PlayableDices(c.Board, c.Dices) == c.Playable);
    }
}

TEST_CASE("Position: hits, the other side's view and what a game is worth")
{
    Position position = Position::Start();
    CHECK(position.PipCount() == 167);
    CHECK(position.Turned() == position);

    position.Points[18] = -1;
    CHECK(position.Move(23, 5) == 18);
    CHECK(position.Points[18] == 1);
    const Position turned = position.Turned();
    CHECK(turned.OnBar == 1);
    CHECK(turned.Points[5] == -1);
    CHECK(turned.Turned() == position);

    struct Case
    {
        std::string_view Name;
        Position Board;
        int Points;
    };
    Position last = PositionTestBoard({1}, {12}), oneOff = PositionTestBoard({}, {3});
    oneOff.OpponentBorneOff = 1;
    Position onBar = PositionTestBoard({});
    onBar.OpponentOnBar = 1;
    const Case cases[] = {
        {"not over: a declined double", last, 1},
        {"single", oneOff, 1},
        {"gammon", PositionTestBoard({}, {6}), 2},
        {"backgammon in our home", PositionTestBoard({}, {5}), 3},
        {"backgammon on the bar", onBar, 3},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(c.Board.PointsMultiplier() == c.Points);
    }
    CHECK(last.Move(1, 6) == Position::Home);
    CHECK(last.IsHomeFull());
}

} // namespace game
