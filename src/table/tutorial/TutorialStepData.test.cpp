#include "table/tutorial/TutorialStepData.h"

#include "engine/TestHost.h"
#include "game/TableWithoutPictures.h"
#include "game/board/Board.h"

#include <doctest/doctest.h>

namespace table
{

using game::OwnerTypes;
using game::Position;

TEST_CASE("TutorialStepData: every lesson can be played by the rules")
{
    engine::TestHost host;
    game::TableWithoutPictures table;
    game::Board board(table.Board);
    struct Lesson
    {
        std::string_view Name;
        int NewBoards; // where the others go on from what the step before has left
    };
    for (const auto& [name, newBoards] :
        {Lesson{"new_players", 3}, Lesson{"experienced_players", 1}, Lesson{"tutorial", 3}})
    {
        CAPTURE(name);
        int boards = 0;
        Position left; // by the step before, as White sees it
        for (const TutorialStepData& step : LoadTutorialSteps(name))
        {
            CAPTURE(step.Id);
            REQUIRE(step.Board.HasProgress());
            board.Init(step.Board);
            if (board.ToPosition(OwnerTypes::White) != left) ++boards;

            const OwnerTypes side = step.Side();
            Position position = board.ToPosition(side);
            for (const MoveInfo& move : step.Moves)
            {
                CAPTURE(move.From);
                const auto placeOf = [side](int id) { return side == OwnerTypes::White ? id : 23 - id; };
                const int from = placeOf(move.From);
                REQUIRE((position.Sources(move.Dice) >> from & 1) == 1);
                CHECK(position.Move(from, move.Dice) == placeOf(move.To));
            }
            left = side == OwnerTypes::White ? position : position.Turned();
        }
        CHECK(boards == newBoards);
    }
}

} // namespace table
