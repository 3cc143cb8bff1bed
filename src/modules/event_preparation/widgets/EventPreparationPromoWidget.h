#pragma once

#include "modules/event_preparation/widgets/EventPreparationPromoWidgetButton.h"
#include "modules/event_preparation/widgets/EventPreparationWidgetBase.h"

namespace modules::event_preparation
{

/// Tells of a holiday after a game that doesn't count for it. It is as high as its words need.
class EventPreparationPromoWidget final : public EventPreparationWidgetBase
{
public:
    static void Describe(auto& type)
    {
        EventPreparationWidgetBase::Describe(type);
        type("Description", &EventPreparationPromoWidget::m_description);
        type("Button", &EventPreparationPromoWidget::m_button);
        type("MinWidgetHeight", &EventPreparationPromoWidget::m_minWidgetHeight);
        type("Gap", &EventPreparationPromoWidget::m_gap);
    }

private:
    void OnInitialized() override;
    void ReportClick() const override;

    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<EventPreparationPromoWidgetButton> m_button;
    float m_minWidgetHeight = 98;
    float m_gap = 12; ///< between description and button
};

} // namespace modules::event_preparation
