#include "table/board/StationView.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"

namespace table
{

using engine::Vector3;
using game::StationStates;

namespace
{

constexpr int StackLimit = 4;

} // namespace

void StationView::Init(const engine::Rect& place, bool isBottom, const UiBoardLayout& layout)
{
    m_isBottom = isBottom;
    m_layout = layout.Station;
    Place().SetLocalPosition(place.Centre());
    Place().SetSize(place.Size());
    m_circle->Place().SetSize(layout.CheckerSize);
}

Vector3 StationView::CheckerPosition(int index, int checkersCount) const
{
    // Whole pixels apart, or every other one of a stack looks soft.
    const float pixels = GetHost().State<engine::Screen>().PixelsPerUnit();
    const engine::Vector2 way = m_layout.GetCheckerOffset(checkersCount) * (float(index) * pixels);
    const engine::Vector2 slot =
        m_layout.FirstCheckerPosition + engine::Vector2{std::round(way.X), std::round(way.Y)} / pixels;
    return Place().LocalPosition() + Vector3(m_isBottom ? -slot : slot, CheckerDepthStep * float(index));
}

Vector3 StationView::SpotPosition(int checkersCount) const
{
    return CheckerPosition(std::max(checkersCount - 1, 0), checkersCount);
}

Vector3 StationView::GetCirclePosition(int checkersCount) const
{
    const engine::Vector2 step = m_isBottom ? -m_layout.CircleOffset : m_layout.CircleOffset;
    return SpotPosition(checkersCount) + (checkersCount > 0 ? step : engine::Vector2());
}

void StationView::UpdateView(std::span<game::ICheckerView* const> checkers)
{
    const int count = int(checkers.size());
    for (int i = 0; i < count; ++i)
    {
        game::ICheckerView& checker = *checkers[std::size_t(i)];
        checker.SetPosition(CheckerPosition(i, count));
        checker.SetIsStacked(count > StackLimit);
        checker.SetCheckerLocation(game::CheckerLocation::Station);
    }
}

void StationView::SetState(StationStates state, int checkersCount)
{
    const bool isTarget = state == StationStates::PossibleMove || state == StationStates::ImpossibleMove;
    m_circle->Owner().SetActive(isTarget);
    if (!isTarget) return;

    m_circle->SetSprite(state == StationStates::PossibleMove ? m_possibleMoveSprite : m_impossibleMoveSprite);
    m_circle->Place().SetLocalPosition((GetCirclePosition(checkersCount) - Place().LocalPosition()).XY());
}

} // namespace table

template struct engine::Registered<table::StationView>;
