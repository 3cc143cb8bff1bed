#include "modules/event_preparation/widgets/EventPreparationPromoWidgetButton.h"

#include "engine/Type.h"

namespace modules::event_preparation
{

engine::Vector2 EventPreparationPromoWidgetButton::Configure(const std::string& text)
{
    m_label->SetText(text);
    const float width = m_label->PreferredSize(m_maxWidth - 2 * m_textOffset).X + 2 * m_textOffset;
    Place().SetSize(engine::Axis::Horizontal, std::clamp(width, m_minWidth, m_maxWidth));
    return Place().Size();
}

} // namespace modules::event_preparation

template struct engine::Registered<modules::event_preparation::EventPreparationPromoWidgetButton>;
