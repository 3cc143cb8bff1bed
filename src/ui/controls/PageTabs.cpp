/*
 * Builds a row of tabs from its settings, then puts the badges on the items that Build has made.
 */
#include "ui/controls/PageTabs.h"

#include "engine/Type.h"

namespace ui
{

void PageTabs::Init(PageTabsSetup settings)
{
    m_settings = std::move(settings);
    std::vector<std::string> titles;
    for (const auto& segment : m_settings.Segments)
        titles.push_back(segment.Title);
    const int count = static_cast<int>(titles.size());
    Build(titles, m_settings.Selection, count > 2 ? count - 1 : 0,
        [this](int index)
        {
            // Looked up at each tap, so Subscribe and Unsubscribe work without building the row
            // again.
            if (m_settings.Subscribed && m_settings.OnClick) m_settings.OnClick(index);
        });
    for (int i = 0; i < count; ++i)
        SetControlBadge(i, m_settings.Segments[i].Badge);
}

void PageTabs::SelectControl(int index, bool animated)
{
    Select(index, animated ? SegmentMotion{0.3f, ControlsCurve()} : SegmentMotion{});
}

void PageTabs::SetControlBadge(int index, const std::string& value)
{
    // An index without an item gives null and is skipped.
    if (auto* item = Item(index)) item->SetBadge(value);
}

} // namespace ui

template struct engine::Registered<ui::PageTabs>;
