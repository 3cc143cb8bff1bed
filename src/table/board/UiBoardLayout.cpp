#include "table/board/UiBoardLayout.h"

#include "engine/Assets.h"

#include <nlohmann/json.hpp>

namespace table
{

namespace
{

/// Reads boxes that count from the screen's upper left corner, y downwards.
class BoardBoxes
{
public:
    explicit BoardBoxes(const nlohmann::json& deck) { m_middle = (*this)(deck).Centre(); }

    engine::Rect operator()(const nlohmann::json& box) const
    {
        const auto [x, y, width, height] = box.get<std::array<float, 4>>();
        return {x - m_middle.X, -y - height - m_middle.Y, width, height};
    }

private:
    engine::Vector2 m_middle;
};

} // namespace

engine::Vector2 StationLayoutInfo::GetCheckerOffset(int checkersCount) const
{
    constexpr int FullStepsLimit = 3;
    if (checkersCount < 2) return {};
    return checkersCount <= FullStepsLimit ? CircleOffset : m_way / float(checkersCount - 1);
}

UiBoardLayout::UiBoardLayout(std::string_view device)
{
    const auto file = nlohmann::json::parse(engine::ReadAsset(fmt::format("layout/game_{}.json", device)));
    const auto& board = file.at("board");
    const BoardBoxes box(board.at("deck"));

    for (std::size_t i = 0; i < Stations.size(); ++i)
        Stations[i] = box(board.at("points").at(i));
    const auto& slots = board.at("slots_of_point_12");
    const auto slot = [&](const char* name) { return box(slots.at(name)).Centre() - Stations[12].Centre(); };
    Station = {slot("first_checker"), slot("second_checker"), slot("last_checker")};
    CheckerSize = box(slots.at("first_checker")).Size();

    const auto read = [&](const std::string& name)
    {
        const auto& home = board.at("homes").at(name);
        const auto& dices = board.at("dice").at(name).at("places");
        const engine::Rect noMoves = box(board.at("no_moves_text").at(name));
        const engine::Rect first = box(home.at("first_checker"));
        return Side{box(board.at("bars").at(name)), box(board.at("bars").at(name + "_count")),
            {first.Centre(), box(home.at("second_checker")).Centre() - first.Centre(), first.Size(),
                box(home.at("touch"))},
            {box(dices.at(0)), box(dices.at(1))}, noMoves.Centre()};
    };
    User = read("user");
    Opponent = read("opponent");
}

} // namespace table
