#include "modules/holidays/widgets/HolidayPromoWidgetButton.h"

#include "engine/Type.h"

namespace modules::holidays
{

engine::Vector2 HolidayPromoWidgetButton::Configure(const std::string& text)
{
    m_label->SetText(text);
    const float width = m_label->PreferredSize(m_maxWidth - 2 * m_textOffset).X + 2 * m_textOffset;
    Place().SetSize(engine::Axis::Horizontal, std::clamp(width, m_minWidth, m_maxWidth));
    return Place().Size();
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayPromoWidgetButton>;
