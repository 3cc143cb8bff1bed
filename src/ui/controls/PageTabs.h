#pragma once

#include "ui/controls/SegmentRow.h"
#include "ui/controls/VellButtonAnimation.h"

namespace ui
{

struct PageTab
{
    std::string Title;
    /// Such as a count; empty for none.
    std::string Badge = {};
};

struct PageTabsSetup
{
    std::vector<PageTab> Segments;
    std::function<void(int)> OnClick;
    int Selection = 0;
    /// Taps are told only meanwhile.
    bool Subscribed = false;
};

/// Tabs with badges, for pages that can be swiped too.
class PageTabs final : public SegmentRow
{
public:
    void Init(PageTabsSetup settings);
    void Subscribe() { m_settings.Subscribed = true; }
    void Unsubscribe() { m_settings.Subscribed = false; }
    void SelectControl(int index, bool animated);
    /// One that isn't there is ignored.
    void SetControlBadge(int index, const std::string& value);

private:
    PageTabsSetup m_settings;
};

} // namespace ui
