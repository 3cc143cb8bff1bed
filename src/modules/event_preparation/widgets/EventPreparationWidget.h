#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Image.h"
#include "modules/event_preparation/widgets/EventPreparationWidgetBase.h"
#include "modules/event_preparation/widgets/EventPreparationWidgetData.h"
#include "modules/event_preparation/widgets/EventPreparationWidgetProgress.h"

namespace modules::event_preparation
{

/// How many games are left until the next gift. One that was just won is counted before the player's eyes,
/// and a gift that it brings flies into the button.
class EventPreparationWidget final : public EventPreparationWidgetBase
{
public:
    static void Describe(auto& type)
    {
        EventPreparationWidgetBase::Describe(type);
        type("GiftBox", &EventPreparationWidget::m_giftBox);
        type("GiftBoxTarget", &EventPreparationWidget::m_giftBoxTarget);
        type("Badge", &EventPreparationWidget::m_badge);
        type("Progress", &EventPreparationWidget::m_progress);
        type("Completed", &EventPreparationWidget::m_completed);
        type("Checkbox", &EventPreparationWidget::m_checkbox);
    }

    void Hide() override;
    void LaunchAnimation(const ui::Action& onComplete) override;

private:
    void OnInitialized() override;
    void OnShown() override;
    void ReportClick() const override;

    std::string GetProgressText(int won, int levels) const;
    /// Every gift is won, and the player has seen it.
    void ShowCompleted(bool isCompleted);
    void AddFlight(engine::Sequence& motion);
    void AddCompletion(engine::Sequence& motion);
    void AddNextGift(engine::Sequence& motion);

    engine::ObjectRef<engine::Image> m_giftBox;
    engine::ObjectRef<engine::Object> m_giftBoxTarget;
    engine::ObjectRef<engine::Object> m_badge;
    engine::ObjectRef<EventPreparationWidgetProgress> m_progress;
    engine::ObjectRef<engine::CanvasGroup> m_completed;
    engine::ObjectRef<engine::CanvasGroup> m_checkbox;
    EventPreparationWidgetData m_data;
    engine::Tween m_motion;
};

} // namespace modules::event_preparation
