#include "modules/holidays/widgets/HolidayPromoWidget.h"

#include "engine/Type.h"

namespace modules::holidays
{

void HolidayPromoWidget::OnInitialized()
{
    const engine::Vector2 button = m_button->Configure(TextOf("um_holiday_play"));
    engine::Placement& description = m_description->Place();
    const float end = m_button->Place().OffsetMax().X - button.X - m_gap;
    description.SetOffsets(description.OffsetMin(), {end, description.OffsetMax().Y});

    const float around = -description.SizeDelta().Y;
    const float height = m_description->PreferredSize(description.Size().X).Y + around;
    Place().SetSize(engine::Axis::Vertical, std::max(height, m_minWidgetHeight));
}

void HolidayPromoWidget::ReportClick() const
{
    events_core::EventsCoreAnalytics::WidgetAction(
        Event().AnalyticsMeta(), "play", {{"type", "g_event_winscreen"}});
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayPromoWidget>;
