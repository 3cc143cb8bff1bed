#include "table/buttons/BadgeView.h"

#include "engine/Type.h"

namespace table
{

void BadgeView::Show(bool isShown)
{
    m_group->SetOpacity(isShown ? 1 : 0);
}

void BadgeView::Enable(bool isEnabled)
{
    m_background->SetColour(isEnabled ? m_backgroundEnabledColour : m_backgroundDisabledColour);
    m_counter->SetColour(isEnabled ? m_counterEnabledColour : m_counterDisabledColour);
}

void BadgeView::SetCounts(int left, int rewarded)
{
    m_counter->SetText(left < 1 ? fmt::format("+{}", rewarded) : fmt::to_string(std::min(left, 99)));
}

} // namespace table

template struct engine::Registered<table::BadgeView>;
