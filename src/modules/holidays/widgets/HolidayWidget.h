#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Image.h"
#include "modules/holidays/widgets/HolidayWidgetBase.h"
#include "modules/holidays/widgets/HolidayWidgetData.h"
#include "modules/holidays/widgets/HolidayWidgetProgress.h"

namespace modules::holidays
{

/// How many games are left until the next gift. One that was just won is counted before the player's eyes,
/// and a gift that it brings flies into the button.
class HolidayWidget final : public HolidayWidgetBase
{
public:
    static void Describe(auto& type)
    {
        HolidayWidgetBase::Describe(type);
        type("GiftBox", &HolidayWidget::m_giftBox);
        type("GiftBoxTarget", &HolidayWidget::m_giftBoxTarget);
        type("Badge", &HolidayWidget::m_badge);
        type("Progress", &HolidayWidget::m_progress);
        type("Completed", &HolidayWidget::m_completed);
        type("Checkbox", &HolidayWidget::m_checkbox);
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
    engine::ObjectRef<HolidayWidgetProgress> m_progress;
    engine::ObjectRef<engine::CanvasGroup> m_completed;
    engine::ObjectRef<engine::CanvasGroup> m_checkbox;
    HolidayWidgetData m_data;
    engine::Tween m_motion;
};

} // namespace modules::holidays
