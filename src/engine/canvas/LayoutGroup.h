#pragma once

#include "engine/canvas/Layout.h"

namespace engine
{

/// What is left free at the four edges.
struct Padding
{
    float Left = 0;
    float Top = 0;
    float Right = 0;
    float Bottom = 0;
};

enum class ChildAlignment
{
    UpperLeft,
    UpperCentre,
    UpperRight,
    MiddleLeft,
    MiddleCentre,
    MiddleRight,
    LowerLeft,
    LowerCentre,
    LowerRight,
};

/// Places its active children, and tells its own parent what room they want.
class LayoutGroup : public Component,
                    public ILayoutElement,
                    public ILayoutController,
                    public IChildrenChanged,
                    public ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Padding", &LayoutGroup::m_padding);
        type("Alignment", &LayoutGroup::m_alignment);
    }

    const Padding& Edges() const { return m_padding; }
    void SetEdges(Padding padding);
    void SetAlignment(ChildAlignment alignment);

    float MinSize(Axis axis) const override { return Of(axis).Min; }
    float PreferredSize(Axis axis) const override { return Of(axis).Preferred; }
    float FlexibleSize(Axis axis) const override { return Of(axis).Flexible; }
    bool PlacesChildren() const override { return true; }
    void OnChildrenChanged() override { MarkLayoutDirty(Owner()); }
    void OnSizeChanged() override { MarkLayoutDirty(Owner()); }

protected:
    struct Wishes
    {
        float Min = 0, Preferred = 0, Flexible = 0;
    };

    void OnEnabled() override { MarkLayoutDirty(Owner()); }
    void OnDisabled() override { MarkLayoutDirty(Owner()); }

    std::vector<Object*> ChildrenToPlace() const;
    void SetWishes(Axis axis, Wishes wishes) { m_wishes[std::size_t(axis)] = wishes; }
    const Wishes& Of(Axis axis) const { return m_wishes[std::size_t(axis)]; }
    /// 0 at the left or upper edge, 1 at the other.
    float AlignedAt(Axis axis) const;
    float PaddingAlong(Axis axis) const;
    float PaddingBefore(Axis axis) const;
    float SizeAlong(Axis axis) const;
    /// From the left or upper edge on.
    static void PlaceChild(Object& child, Axis axis, float inset, float size);

private:
    Padding m_padding;
    ChildAlignment m_alignment = ChildAlignment::UpperLeft;
    std::array<Wishes, 2> m_wishes;
};

void ReadValue(std::string_view text, Padding& value, const class ValueScope& scope);

/// A row or a column.
class LineLayout : public LayoutGroup
{
public:
    explicit LineLayout(Axis along) : m_along(along) {}

    static void Describe(auto& type)
    {
        LayoutGroup::Describe(type);
        type("Spacing", &LineLayout::m_spacing);
        type("ControlsWidth", &LineLayout::m_controlsWidth);
        type("ControlsHeight", &LineLayout::m_controlsHeight);
        type("ExpandsWidth", &LineLayout::m_expandsWidth);
        type("ExpandsHeight", &LineLayout::m_expandsHeight);
        type("IsReversed", &LineLayout::m_isReversed);
    }

    void SetSpacing(float spacing);
    float Spacing() const { return m_spacing; }
    /// Whether it sizes its children along each axis.
    void SetControls(bool width, bool height);
    /// Whether they share what room is left.
    void SetExpands(bool width, bool height);

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    bool Controls(Axis axis) const { return axis == Axis::Horizontal ? m_controlsWidth : m_controlsHeight; }
    bool Expands(Axis axis) const { return axis == Axis::Horizontal ? m_expandsWidth : m_expandsHeight; }
    Wishes WishesOf(const Object& child, Axis axis) const;
    void ArrangeAcross(Axis axis);

    Axis m_along;
    float m_spacing = 0;
    bool m_controlsWidth = false;
    bool m_controlsHeight = false;
    bool m_expandsWidth = false;
    bool m_expandsHeight = false;
    bool m_isReversed = false;
};

class HorizontalLayout final : public LineLayout
{
public:
    HorizontalLayout() : LineLayout(Axis::Horizontal) {}
};

class VerticalLayout final : public LineLayout
{
public:
    VerticalLayout() : LineLayout(Axis::Vertical) {}
};

enum class GridCorner
{
    UpperLeft,
    UpperRight,
    LowerLeft,
    LowerRight,
};

/// Cells of one size, from a corner on, row by row or column by column: as many in each as fit or as are
/// told.
class GridLayout final : public LayoutGroup
{
public:
    static void Describe(auto& type)
    {
        LayoutGroup::Describe(type);
        type("CellSize", &GridLayout::m_cellSize);
        type("Spacing", &GridLayout::m_spacing);
        type("Columns", &GridLayout::m_columns);
        type("Rows", &GridLayout::m_rows);
        type("StartCorner", &GridLayout::m_startCorner);
        type("StartAxis", &GridLayout::m_startAxis);
    }

    void SetCellSize(Vector2 size);
    Vector2 CellSize() const { return m_cellSize; }
    void SetSpacing(Vector2 spacing);
    /// 0: as many as fit. Rows count only where columns don't.
    void SetColumns(int columns, int rows = 0);
    void SetStart(GridCorner corner, Axis axis);

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    int FittingAlong(Axis axis, int count) const;
    /// How many cells lie along an axis.
    int CellsAlong(Axis axis, int count) const;

    Vector2 m_cellSize{100, 100};
    Vector2 m_spacing;
    int m_columns = 0;
    int m_rows = 0;
    GridCorner m_startCorner = GridCorner::UpperLeft;
    Axis m_startAxis = Axis::Horizontal;
};

} // namespace engine
