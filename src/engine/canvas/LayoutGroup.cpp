/*
 * Groups that place their children in a line or a grid. Measuring sums up what the children want
 * and stores it for each axis, where a parent layout reads it as the group's own wish; arranging
 * then divides the size that the group was really given. A line relies on the stored totals when
 * it arranges, so it must be measured first, while a grid counts its cells again. Setters only
 * store and mark the layout dirty.
 */
#include "engine/canvas/LayoutGroup.h"

#include "engine/Host.h"
#include "engine/Type.h"

namespace engine
{

void ReadValue(std::string_view text, Padding& value, const ValueScope&)
{
    std::array<float, 4> numbers;
    ReadNumbers(text, numbers);
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
}

void LayoutGroup::SetEdges(Padding padding)
{
    m_padding = padding;
    MarkLayoutDirty(Owner());
}

void LayoutGroup::SetAlignment(ChildAlignment alignment)
{
    m_alignment = alignment;
    MarkLayoutDirty(Owner());
}

std::vector<Object*> LayoutGroup::ChildrenToPlace() const
{
    std::vector<Object*> children;
    for (const auto& child : Owner().Children())
    {
        if (!child->IsActiveSelf()) continue;

        // A disabled element has no say here, so its child is placed like the others.
        const auto* element = child->Find<LayoutElement>();
        if (!element || !element->IsEnabled() || !element->IgnoresLayout()) children.push_back(child.get());
    }
    return children;
}

float LayoutGroup::AlignedAt(Axis axis) const
{
    // The alignments are numbered row by row, so their order matters: LowerCentre is 7, which
    // gives 7 % 3 = 1 and so 0.5 across, and 7 / 3 = 2 and so 1 down.
    const int place = int(m_alignment);
    return float(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
}

float LayoutGroup::PaddingAlong(Axis axis) const
{
    return axis == Axis::Horizontal ? m_padding.Left + m_padding.Right : m_padding.Top + m_padding.Bottom;
}

float LayoutGroup::PaddingBefore(Axis axis) const
{
    return axis == Axis::Horizontal ? m_padding.Left : m_padding.Top;
}

float LayoutGroup::SizeAlong(Axis axis) const
{
    return LayoutElement::Along(Place().Size(), axis);
}

void LayoutGroup::PlaceChild(Object& child, Axis axis, float inset, float size)
{
    child.Place().SetInsetAndSize(axis == Axis::Horizontal ? Edge::Left : Edge::Top, inset, size);
}

void LineLayout::SetSpacing(float spacing)
{
    m_spacing = spacing;
    MarkLayoutDirty(Owner());
}

void LineLayout::SetControls(bool width, bool height)
{
    m_controlsWidth = width;
    m_controlsHeight = height;
    MarkLayoutDirty(Owner());
}

void LineLayout::SetExpands(bool width, bool height)
{
    m_expandsWidth = width;
    m_expandsHeight = height;
    MarkLayoutDirty(Owner());
}

LayoutGroup::Wishes LineLayout::WishesOf(const Object& child, Axis axis) const
{
    Wishes wishes;
    // A child that isn't controlled counts with its present size as both minimum and preferred
    // size. Expanding can still give it more room, but not more size.
    if (Controls(axis))
        wishes = {MinSizeOf(child, axis), PreferredSizeOf(child, axis), FlexibleSizeOf(child, axis)};
    else
        wishes.Min = wishes.Preferred = LayoutElement::Along(child.Place().Size(), axis);
    if (Expands(axis)) wishes.Flexible = std::max(wishes.Flexible, 1.f);
    return wishes;
}

void LineLayout::Measure(Axis axis)
{
    const auto children = ChildrenToPlace();
    // Wishes add up along the line, while across it the largest counts. Children of 30 and 50 with
    // spacing 10 and a padding of 5 at each edge want 100 along the line; across it the same
    // wishes give 60.
    Wishes total;
    for (const Object* child : children)
    {
        const Wishes wishes = WishesOf(*child, axis);
        if (axis == m_along)
        {
            total.Min += wishes.Min;
            total.Preferred += wishes.Preferred;
            total.Flexible += wishes.Flexible;
        }
        else
        {
            total.Min = std::max(total.Min, wishes.Min);
            total.Preferred = std::max(total.Preferred, wishes.Preferred);
            total.Flexible = std::max(total.Flexible, wishes.Flexible);
        }
    }
    float extra = PaddingAlong(axis);
    // With no children the unsigned size less 1 would wrap round to a huge number.
    if (axis == m_along && !children.empty()) extra += m_spacing * float(children.size() - 1);
    total.Min += extra;
    total.Preferred += extra;
    SetWishes(axis, total);
}

void LineLayout::Arrange(Axis axis)
{
    if (axis != m_along) return ArrangeAcross(axis);

    // The totals include padding and spacing, as the size does. With a minimum of 100, a preferred
    // size of 200 and a size of 150, growth is 0.5, and a child that wants 20 to 60 gets 40.
    const Wishes& total = Of(axis);
    const float size = SizeAlong(axis);
    // Between the smallest and the wished size all grow alike; what is more goes to the flexible ones.
    const float growth = total.Preferred > total.Min
                             ? std::clamp((size - total.Min) / (total.Preferred - total.Min), 0.f, 1.f)
                             : 1.f;
    const float surplus = size - total.Preferred;
    // A surplus of 60 over flexible wishes of 1 and 2 makes a unit of 20, so the children gain 20
    // and 40. Without flexible children the surplus moves the whole line by its alignment instead.
    const float flexibleUnit = surplus > 0 && total.Flexible > 0 ? surplus / total.Flexible : 0;
    float position = PaddingBefore(axis);
    if (surplus > 0 && flexibleUnit == 0) position += surplus * AlignedAt(axis);

    auto children = ChildrenToPlace();
    if (m_isReversed) std::ranges::reverse(children);
    for (Object* child : children)
    {
        const Wishes wishes = WishesOf(*child, axis);
        const float room = Lerp(wishes.Min, wishes.Preferred, growth) + wishes.Flexible * flexibleUnit;
        if (Controls(axis))
            PlaceChild(*child, axis, position, room);
        else
            PlaceChild(*child, axis, position + (room - wishes.Min) * AlignedAt(axis), wishes.Min);
        position += room + m_spacing;
    }
}

void LineLayout::ArrangeAcross(Axis axis)
{
    const float room = SizeAlong(axis) - PaddingAlong(axis);
    for (Object* child : ChildrenToPlace())
    {
        const Wishes wishes = WishesOf(*child, axis);
        float size = wishes.Min;
        // In a room of 100, a child with minimum 20 and preferred size 60 gets 60, or 100 if it is
        // flexible. The upper bound is never below the minimum, as clamp demands.
        if (Controls(axis))
            size = std::clamp(
                room, wishes.Min, wishes.Flexible > 0 ? std::max(room, wishes.Min) : wishes.Preferred);
        PlaceChild(*child, axis, PaddingBefore(axis) + (room - size) * AlignedAt(axis), size);
    }
}

void GridLayout::SetCellSize(Vector2 size)
{
    m_cellSize = size;
    MarkLayoutDirty(Owner());
}

void GridLayout::SetSpacing(Vector2 spacing)
{
    m_spacing = spacing;
    MarkLayoutDirty(Owner());
}

void GridLayout::SetColumns(int columns, int rows)
{
    m_columns = columns;
    m_rows = rows;
    MarkLayoutDirty(Owner());
}

void GridLayout::SetStart(GridCorner corner, Axis axis)
{
    m_startCorner = corner;
    m_startAxis = axis;
    MarkLayoutDirty(Owner());
}

int GridLayout::FittingAlong(Axis axis, int count) const
{
    const float cell = LayoutElement::Along(m_cellSize, axis), gap = LayoutElement::Along(m_spacing, axis);
    // The last cell needs no gap after it, so one gap is added to the room: three cells of 100
    // with gaps of 10 fit in 320. The small extra keeps rounding from losing a cell that fits
    // exactly.
    const float room = SizeAlong(axis) - PaddingAlong(axis) + gap + 0.001f;
    return std::clamp(int(room / (cell + gap)), 1, std::max(count, 1));
}

int GridLayout::CellsAlong(Axis axis, int count) const
{
    // One axis has a known count and the other follows from it, rounded up: 7 children in 3
    // columns make (7 + 2) / 3 = 3 rows.
    const Axis known = m_columns > 0 ? Axis::Horizontal : m_rows > 0 ? Axis::Vertical : m_startAxis;
    const int told = m_columns > 0 ? m_columns : m_rows;
    const int cells = told > 0 ? told : FittingAlong(known, count);
    return axis == known ? cells : (count + cells - 1) / cells;
}

void GridLayout::Measure(Axis axis)
{
    // As many as fit: so it asks for one, and takes what it is given.
    const bool isFree = m_columns <= 0 && m_rows <= 0 && axis == m_startAxis;
    const float cells = isFree ? 1 : float(CellsAlong(axis, int(ChildrenToPlace().size())));
    const float cell = LayoutElement::Along(m_cellSize, axis), gap = LayoutElement::Along(m_spacing, axis);
    // With no children the other axis has 0 cells, and the lower bound keeps the missing gap from
    // eating into the padding.
    const float size = PaddingAlong(axis) + std::max(cells * (cell + gap) - gap, 0.f);
    SetWishes(axis, {size, size, 0});
}

void GridLayout::Arrange(Axis axis)
{
    const auto children = ChildrenToPlace();
    const int count = int(children.size());
    // Fewer children than cells are aligned as a block of their own: 2 children in 5 columns count
    // as 2.
    const int cells = std::min(CellsAlong(axis, count), count);
    const float cell = LayoutElement::Along(m_cellSize, axis), gap = LayoutElement::Along(m_spacing, axis);
    const float used = std::max(float(cells) * (cell + gap) - gap, 0.f);
    const float start = PaddingBefore(axis) + (SizeAlong(axis) - PaddingAlong(axis) - used) * AlignedAt(axis);
    const int inLine = std::max(CellsAlong(m_startAxis, count), 1);
    const int corner = int(m_startCorner);
    // Odd corners lie at the right, and those from 2 on at the bottom.
    const bool isBackwards = (axis == Axis::Horizontal ? corner % 2 : corner / 2) != 0;
    for (int i = 0; i < count; ++i)
    {
        // With 3 in a line along the horizontal axis, child 3 gets column 0 and row 1; from a
        // right corner, column 0 is seen at 3 - 1 - 0 = 2.
        const int place = axis == m_startAxis ? i % inLine : i / inLine;
        const int seen = isBackwards ? cells - 1 - place : place;
        PlaceChild(*children[std::size_t(i)], axis, start + float(seen) * (cell + gap), cell);
    }
}

template struct Registered<HorizontalLayout>;
template struct Registered<VerticalLayout>;
template struct Registered<GridLayout>;

} // namespace engine
