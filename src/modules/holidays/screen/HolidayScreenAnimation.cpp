/*
 * Shows an event without new rewards: the strip is placed one stage before the current one, with
 * gifts shrunk to nothing and buttons locked, then moves on, and its completion callback gives the
 * buttons back.
 */
#include "modules/holidays/screen/HolidayScreenAnimation.h"

namespace modules::holidays
{

HolidayScreenAnimationNoNewItems::HolidayScreenAnimationNoNewItems(HolidayScreenView& view, Holiday& event)
    : m_view(view)
{
    if (const SegmentBalance* segment = event.Segment())
        m_stages = HolidayScreenHelper::GetDataForLevelsPanel(
            *segment, event.CurrentLevelIndex(), event.Has(HolidayFlags::IsWin));
}

void HolidayScreenAnimationNoNewItems::InitLevelsPanel()
{
    HolidayLevelsPanel& panel = m_view.LevelsPanel();
    // For the first stage this is -1, which the panel scrolls to as stage 0.
    panel.Configure(m_stages.Stages, m_stages.CurrentIndex - 1);
    panel.SetTakesFinger(false);
    panel.SetGiftScale(0);
    m_view.SetButtonsInteractable(false);
}

void HolidayScreenAnimationNoNewItems::StartAnimation()
{
    m_view.LevelsPanel().RunStartAnimation(
        m_stages.CurrentIndex, [this] { m_view.SetButtonsInteractable(true); });
}

} // namespace modules::holidays
