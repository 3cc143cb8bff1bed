#pragma once

#include "engine/Math.h"

#include <array>
#include <string_view>

namespace table
{

/// Each further checker of a place lies this much nearer.
constexpr float CheckerDepthStep = -0.01f;

/// How checkers lie on a point of the upper row, seen from its middle. The lower row mirrors it.
class StationLayoutInfo
{
public:
    StationLayoutInfo() = default;
    StationLayoutInfo(engine::Vector2 first, engine::Vector2 second, engine::Vector2 last)
        : FirstCheckerPosition(first), CircleOffset(second - first), m_way(last - first)
    {
    }

    /// From one checker to the next: from four on they share the room up to the last place.
    engine::Vector2 GetCheckerOffset(int checkersCount) const;

    engine::Vector2 FirstCheckerPosition;
    /// From the last checker to the circle that shows a move's target.
    engine::Vector2 CircleOffset;

private:
    engine::Vector2 m_way;
};

struct HomeLayoutInfo
{
    engine::Vector2 FirstCheckerPosition;
    engine::Vector2 OffsetBetweenCheckers;
    engine::Vector2 CheckerSize;
    engine::Rect Touch;
};

/// Where all that moves on the board lies, in canvas units from the board's middle.
struct UiBoardLayout
{
    struct Side
    {
        engine::Rect Bar;
        engine::Rect BarCounter;
        HomeLayoutInfo Home;
        std::array<engine::Rect, 2> Dices;
        engine::Vector2 NoMovesPlace;
    };

    explicit UiBoardLayout(std::string_view device);

    /// From the user's last point round to the opponent's; the first twelve are the lower row.
    std::array<engine::Rect, 24> Stations;
    StationLayoutInfo Station;
    engine::Vector2 CheckerSize;
    Side User;
    Side Opponent;
};

} // namespace table
