/*
 * Builds tabs with counters on a SegmentRow. Init makes the items first, since the counts can be
 * set only on items that exist.
 */
#include "ui/controls/CountedTabs.h"

#include "engine/Type.h"

namespace ui
{

void CountedTabs::Init(const CountedTabsSetup& settings)
{
    std::vector<std::string> titles;
    for (const auto& segment : settings.Segments)
        titles.push_back(segment.first);
    const int count = static_cast<int>(titles.size());
    // Starts with -1, no tab chosen. Without any tabs, max gives 0 where count - 1 would be -1.
    Build(titles, -1, std::max(count - 1, 0),
        [onClick = settings.OnClick](int index)
        {
            // Calling an empty std::function would throw.
            if (onClick) onClick(index);
        });
    for (int i = 0; i < count; ++i)
        SetControlsItemCount(i, settings.Segments[i].second);
}

void CountedTabs::SelectControl(int index, bool animated)
{
    Select(index,
        animated ? SegmentMotion{m_changeSelectionDuration, engine::Ease::InOutQuart} : SegmentMotion{});
}

void CountedTabs::SetControlsItemCount(int index, int count)
{
    if (auto* item = Item(index)) item->SetBadge(count == 0 ? "" : std::to_string(count));
}

} // namespace ui

template struct engine::Registered<ui::CountedTabs>;
