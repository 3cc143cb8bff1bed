#include "modules/holidays/widgets/HolidayWidgetProgress.h"

#include "engine/Type.h"

namespace modules::holidays
{

engine::Vector2 HolidayWidgetProgress::SizeAt(int points, int target) const
{
    const engine::Vector2 whole = m_bar->Place().Size();
    return {target > 0 ? whole.X * float(points) / float(target) : 0, whole.Y};
}

void HolidayWidgetProgress::Configure(int points, int target, const std::string& text)
{
    m_filled->Place().SetSize(SizeAt(points, target));
    m_text->SetText(text);
}

engine::Tween HolidayWidgetProgress::GetSetProgressSequence(
    int points, int target, double seconds, std::string text)
{
    return engine::Tween::Size(m_filled, SizeAt(points, target), seconds, engine::Ease::InOutSine)
        .OnComplete([this, text = std::move(text)] { m_text->SetText(text); });
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayWidgetProgress>;
