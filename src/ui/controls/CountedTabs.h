#pragma once

#include "ui/controls/SegmentRow.h"

namespace ui
{

struct CountedTabsSetup
{
    /// Title and number of news of each tab.
    std::vector<std::pair<std::string, int>> Segments;
    std::function<void(int)> OnClick;
};

/// Tabs with counters. After `Init` none is chosen.
class CountedTabs final : public SegmentRow
{
public:
    static void Describe(auto& type)
    {
        SegmentRow::Describe(type);
        type("ChangeSelectionDuration", &CountedTabs::m_changeSelectionDuration);
    }

    void Init(const CountedTabsSetup& settings);
    void SelectControl(int index, bool animated);
    // A tab that isn't there is ignored.
    void SetControlsItemCount(int index, int count);

private:
    float m_changeSelectionDuration = 0.3f; // seconds
};

} // namespace ui
