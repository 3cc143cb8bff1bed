#pragma once

#include "ui/controls/SegmentedControlsItem.h"

namespace ui
{

/// A row of equally wide tabs. It tells a tap and leaves it to its owner what is chosen: then the labels
/// change over, the marker slides, and the lines beside the chosen tab fade.
class SegmentRow : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Marker", &SegmentRow::m_marker);
        type("Item", &SegmentRow::m_item);
        type("Separator", &SegmentRow::m_separator);
    }

    /// Shows or hides all of it.
    void SetPanelState(bool isOn) { Owner().SetActive(isOn); }
    /// Shows or hides one tab; the others share the row.
    void SetControlsItemState(int index, bool isOn);

protected:
    using OnClick = std::function<void(int)>;

    void Build(const std::vector<std::string>& titles, int selected, int separators, const OnClick& onClick);
    void Select(int index, const SegmentMotion& motion);
    /// Null outside of the row.
    SegmentedControlsItem* Item(int index) const;

private:
    void Arrange();
    /// Among those that are seen.
    int PlaceOf(int index) const;
    void MoveMarker(float place);
    void ShowSeparators(const SegmentMotion& motion);

    engine::ObjectRef<engine::Object> m_marker;
    /// Patterns of a tab and of the line between two.
    engine::ObjectRef<SegmentedControlsItem> m_item;
    engine::ObjectRef<engine::CanvasGroup> m_separator;
    std::vector<engine::ObjectRef<SegmentedControlsItem>> m_items;
    std::vector<engine::ObjectRef<engine::CanvasGroup>> m_separators;
    std::size_t m_count = 0;
    int m_separatorCount = 0;
    float m_width = 1; ///< of a tab, as a share of the row
    int m_selected = -1;
    float m_markerPlace = 0; ///< in tabs
    engine::Tween m_slide;
};

} // namespace ui
