#pragma once

#include "modules/holidays/widgets/HolidayPromoWidgetButton.h"
#include "modules/holidays/widgets/HolidayWidgetBase.h"

namespace modules::holidays
{

/// Tells of a holiday after a game that doesn't count for it. It is as high as its words need.
class HolidayPromoWidget final : public HolidayWidgetBase
{
public:
    static void Describe(auto& type)
    {
        HolidayWidgetBase::Describe(type);
        type("Description", &HolidayPromoWidget::m_description);
        type("Button", &HolidayPromoWidget::m_button);
        type("MinWidgetHeight", &HolidayPromoWidget::m_minWidgetHeight);
        type("Gap", &HolidayPromoWidget::m_gap);
    }

private:
    void OnInitialized() override;
    void ReportClick() const override;

    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<HolidayPromoWidgetButton> m_button;
    float m_minWidgetHeight = 98;
    float m_gap = 12; ///< between description and button
};

} // namespace modules::holidays
