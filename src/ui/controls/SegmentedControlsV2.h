#pragma once

#include "ui/controls/SegmentRow.h"
#include "ui/controls/VellButtonAnimation.h"

namespace ui
{

struct SegmentedControlsSetupItemV2
{
    std::string Title;
    /// Such as a count; empty for none.
    std::string Badge = {};
};

struct SegmentedControlsSetupV2
{
    std::vector<SegmentedControlsSetupItemV2> Segments;
    std::function<void(int)> OnClick;
    int Selection = 0;
    /// Taps are told only meanwhile.
    bool Subscribed = false;
};

/// Tabs with badges, for pages that can be swiped too.
class SegmentedControlsV2 final : public SegmentRow
{
public:
    void Init(SegmentedControlsSetupV2 settings);
    void Subscribe() { m_settings.Subscribed = true; }
    void Unsubscribe() { m_settings.Subscribed = false; }
    void SelectControl(int index, bool animated);
    /// One that isn't there is ignored.
    void SetControlBadge(int index, const std::string& value);

private:
    SegmentedControlsSetupV2 m_settings;
};

} // namespace ui
