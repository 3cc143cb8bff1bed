#include "BoardPictures.h"

#include "engine/Assets.h"
#include "game/BoardDataGenerator.h"
#include "table/board/UiBoardLayout.h"
#include "tools/art/Rasteriser.h"

#include <cmath>
#include <map>

namespace packages
{

namespace
{

art::Svg FindDrawing(const char* name)
{
    return art::Svg::Read(engine::FindAsset(std::string("art/") + name + ".svg"));
}

/// Its middle comes to the place, which is counted from the lower picture's middle, upwards.
void PutOn(engine::Picture& picture, const engine::Picture& top, engine::Vector2 place)
{
    const int left = int(std::lround(float(picture.Width - top.Width) / 2 + place.X));
    const int upper = int(std::lround(float(picture.Height - top.Height) / 2 - place.Y));
    for (int y = 0; y < top.Height; ++y)
        for (int x = 0; x < top.Width; ++x)
        {
            const std::uint8_t* from = top.At(x, y);
            std::uint8_t* to = picture.At(left + x, upper + y);
            for (int i = 0; i < 4; ++i)
                to[i] = std::uint8_t(from[i] + to[i] * (255 - from[3]) / 255);
        }
}

} // namespace

BoardPictures::BoardPictures(int width, const std::filesystem::path& cache)
{
    const art::Svg board = FindDrawing("board_phone");
    m_scale = float(width) / board.Width;
    std::vector<art::Drawing> drawings;
    for (const art::Svg& svg : {board, FindDrawing("checker_white"), FindDrawing("checker_black")})
        drawings.push_back(svg.AtScale(m_scale));
    std::vector<engine::Picture> drawn = art::Rasteriser(cache).Draw(drawings);
    m_board = std::move(drawn[0]);
    m_white = std::move(drawn[1]);
    m_black = std::move(drawn[2]);
}

engine::Picture BoardPictures::Draw(std::int32_t level) const
{
    const table::UiBoardLayout layout("phone");
    const profile::BoardData data = game::CreateBoardData(level);
    engine::Picture picture = m_board;
    for (const auto& [checkers, look] :
        {std::pair(&data.WhiteCheckers, &m_white), {&data.BlackCheckers, &m_black}})
    {
        std::map<int, int> stacks;
        for (const int point : *checkers)
            ++stacks[point];
        for (const auto& [point, count] : stacks)
            for (int i = 0; i < count; ++i)
            {
                const engine::Vector2 way =
                    layout.Station.FirstCheckerPosition + layout.Station.GetCheckerOffset(count) * float(i);
                const engine::Vector2 place =
                    layout.Stations[std::size_t(point)].Centre() + (point < 12 ? way * -1.f : way);
                PutOn(picture, *look, place * m_scale);
            }
    }
    return picture;
}

} // namespace packages
