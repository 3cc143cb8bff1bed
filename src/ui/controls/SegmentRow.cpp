/*
 * Lays out tabs, separators and a marker as shares of one row. Build makes or reuses the copies
 * and hands over to Arrange, which also runs when a tab is shown or hidden; Select changes the
 * choice without a new layout. Tabs have an index, which counts hidden ones, and a place, which
 * doesn't: PlaceOf leads from one to the other, and whatever is positioned goes by places.
 */
#include "ui/controls/SegmentRow.h"

#include "engine/Template.h"

#include <fmt/format.h>

namespace ui
{

namespace
{

/// From one share of the row to another, so that it follows the row's width by itself.
void TakeShare(engine::Placement& place, float from, float to)
{
    place.SetAnchors({from, 0}, {to, 1});
    place.SetOffsets({}, {});
}

/// As many copies as are wanted; those too many wait for the next time.
template <class T>
void SetCount(
    std::vector<engine::ObjectRef<T>>& copies, std::size_t count, const engine::ObjectRef<T>& pattern)
{
    while (copies.size() < count)
        copies.emplace_back(*engine::Copy(pattern->Owner(), *pattern->Owner().Parent()).template Find<T>());
    for (std::size_t i = 0; i < copies.size(); ++i)
        copies[i]->Owner().SetActive(i < count);
}

} // namespace

void SegmentRow::Build(
    const std::vector<std::string>& titles, int selected, int separators, const OnClick& onClick)
{
    // May be less than m_items holds, since spare copies stay there; loops over tabs go by this
    // count.
    m_count = titles.size();
    m_separatorCount = separators;
    SetCount(m_items, m_count, m_item);
    for (std::size_t i = 0; i < m_count; ++i)
    {
        const int index = static_cast<int>(i);
        m_items[i]->Owner().SetName(fmt::format("Tab{}", i));
        m_items[i]->Init(titles[i], [onClick, index] { onClick(index); });
        m_items[i]->SetSelection(index == selected, {});
    }
    m_selected = selected;
    Arrange();
}

void SegmentRow::Arrange()
{
    const int seen = PlaceOf(static_cast<int>(m_count));
    // The max keeps this from dividing by zero when no tab is seen.
    m_width = 1.0f / std::max(seen, 1);
    for (std::size_t i = 0; i < m_count; ++i)
    {
        const int place = PlaceOf(static_cast<int>(i));
        TakeShare(m_items[i]->Place(), place * m_width, (place + 1) * m_width);
    }
    // One line fewer than tabs seen, but no more than the owner asked for: three tabs have two
    // lines if the limit allows.
    SetCount(m_separators, std::clamp(seen - 1, 0, m_separatorCount), m_separator);
    // Line i stands on the border between places i and i + 1; of four tabs, the first is at 0.25.
    for (std::size_t i = 0; i < m_separators.size(); ++i)
        TakeShare(m_separators[i]->Place(), (i + 1) * m_width, (i + 1) * m_width);
    ShowSeparators({});
    // The width of a tab may have changed, and a slide still running would carry the marker to an
    // outdated place.
    m_slide.Kill();
    MoveMarker(PlaceOf(m_selected));
}

int SegmentRow::PlaceOf(int index) const
{
    int place = 0;
    // With tab 0 hidden, index 2 has place 1. Given m_count, this counts all tabs seen; given -1,
    // it is 0.
    for (int i = 0; i < index; ++i)
        place += m_items[i]->Owner().IsActiveSelf();
    return place;
}

void SegmentRow::SetControlsItemState(int index, bool isOn)
{
    SegmentedControlsItem* item = Item(index);
    // Without a change there is no new layout, which would cut off a running slide.
    if (!item || item->Owner().IsActiveSelf() == isOn) return;

    item->Owner().SetActive(isOn);
    Arrange();
}

void SegmentRow::Select(int index, const SegmentMotion& motion)
{
    if (index == m_selected) return;

    if (auto* old = Item(m_selected)) old->SetSelection(false, motion);
    if (auto* chosen = Item(index)) chosen->SetSelection(true, motion);
    m_selected = index;
    // Reads m_selected, so it has to come after the assignment.
    ShowSeparators(motion);
    m_slide.Kill();
    // Starts from where the marker is now, so a choice made during a slide carries on without a
    // jump.
    if (motion.Seconds > 0)
        m_slide = engine::Tween::Value(
            m_markerPlace, PlaceOf(index), motion.Seconds, [this](float place) { MoveMarker(place); },
            motion.Ease)
                      .TiedTo(*this);
    else
        MoveMarker(PlaceOf(index));
}

SegmentedControlsItem* SegmentRow::Item(int index) const
{
    return index >= 0 && index < static_cast<int>(m_count) ? m_items[index].Get() : nullptr;
}

void SegmentRow::MoveMarker(float place)
{
    m_markerPlace = place;
    TakeShare(m_marker->Place(), place * m_width, (place + 1) * m_width);
}

void SegmentRow::ShowSeparators(const SegmentMotion& motion)
{
    const int chosen = PlaceOf(m_selected);
    for (int i = 0; i < static_cast<int>(m_separators.size()); ++i)
    {
        engine::CanvasGroup& separator = *m_separators[i];
        const bool isBesideChosen = m_selected >= 0 && (i == chosen - 1 || i == chosen);
        const float opacity = isBesideChosen ? 0 : 1;
        // An older fade would otherwise go on writing its own opacity over the new one.
        engine::Tween::KillMoving(separator);
        if (motion.Seconds > 0 && separator.Opacity() != opacity)
            engine::Tween::Fade(
                engine::ObjectRef<engine::IOpacity>(separator), opacity, motion.Seconds, motion.Ease);
        else
            separator.SetOpacity(opacity);
    }
}

} // namespace ui
