#include "modules/event_preparation/screen/EventPreparationScreenAnimation.h"

namespace modules::event_preparation
{

EventPreparationScreenAnimationNoNewItems::EventPreparationScreenAnimationNoNewItems(
    EventPreparationScreenView& view, PreparationEvent& event)
    : m_view(view)
{
    if (const SegmentBalance* segment = event.Segment())
        m_stages = EventPreparationScreenHelper::GetDataForLevelsPanel(
            *segment, event.CurrentLevelIndex(), event.Has(PreparationEventFlags::IsWin));
}

void EventPreparationScreenAnimationNoNewItems::InitLevelsPanel()
{
    EventPreparationLevelsPanel& panel = m_view.LevelsPanel();
    panel.Configure(m_stages.Stages, m_stages.CurrentIndex - 1);
    panel.SetTakesFinger(false);
    panel.SetGiftScale(0);
    m_view.SetButtonsInteractable(false);
}

void EventPreparationScreenAnimationNoNewItems::StartAnimation()
{
    m_view.LevelsPanel().RunStartAnimation(
        m_stages.CurrentIndex, [this] { m_view.SetButtonsInteractable(true); });
}

} // namespace modules::event_preparation
