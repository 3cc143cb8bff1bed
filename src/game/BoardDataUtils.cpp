#include "game/BoardDataUtils.h"

#include "game/BoardDataGenerator.h"

namespace game
{

profile::BoardData BoardDataUtils::CreateDefault()
{
    return {{{5, 5, 5, 5, 5, 7, 7, 7, 12, 12, 12, 12, 12, 23, 23}},
        {{0, 0, 11, 11, 11, 11, 11, 16, 16, 16, 18, 18, 18, 18, 18}}};
}

profile::BoardData BoardDataUtils::Create(int levelId)
{
    return levelId < 0 ? CreateDefault() : CreateBoardData(levelId);
}

profile::BoardData BoardDataUtils::Parse(const std::string& white, const std::string& black)
{
    const auto read = [](const std::string& text)
    {
        persistence::Array<std::int32_t> checkers;
        std::istringstream places(text);
        int id = 0, count = 0;
        for (char colon = 0; places >> id >> colon >> count;)
            checkers.insert(checkers.end(), std::size_t(count), id);
        return checkers;
    };
    return {read(white), read(black)};
}

int BoardDataUtils::GetPipsLeft(const profile::BoardData& board, OwnerTypes side)
{
    if (!board.HasProgress()) return -1;

    int pips = 0;
    for (const int id : side == OwnerTypes::White ? board.WhiteCheckers : board.BlackCheckers)
        pips += std::abs(id - HomeOf(side));
    return pips;
}

} // namespace game
