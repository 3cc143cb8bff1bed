#include "modules/daily_challenge/calendar/DailyChallengeCalendarPlaces.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace modules::daily_challenge
{

const engine::Object& DailyChallengeCalendarPlaces::Drawing() const
{
    return Place().Size().X > Place().Size().Y ? *m_turned : *m_upright;
}

float DailyChallengeCalendarPlaces::Scale() const
{
    return Place().Size().Y / Drawing().Place().Size().Y;
}

/// From the middle of the window, in its own units.
engine::Rect DailyChallengeCalendarPlaces::PlaceOf(const char* part) const
{
    const engine::Placement& place = Drawing().FindChild(part)->Place();
    const engine::Matrix toDrawing = place.ToParent();
    return engine::Rect::Between(
        toDrawing * place.OwnRect().Min() * Scale(), toDrawing * place.OwnRect().Max() * Scale());
}

void DailyChallengeCalendarPlaces::PutSheet(engine::Object& sheet) const
{
    const engine::Rect place = PlaceOf("SheetPlace");
    sheet.Place().SetAnchors({0.5f, 0.5f});
    sheet.Place().SetAnchoredPosition(place.Centre());
    sheet.Place().SetScale(place.Width / sheet.Place().Size().X);
}

void DailyChallengeCalendarPlaces::OnSizeChanged()
{
    if (!m_turned) return; // while the template is made

    for (const auto& part : m_atSheet)
        PutSheet(*part);
    const engine::Rect button = PlaceOf("PlayPlace");
    m_playButton->Place().SetAnchors({0.5f, 0.5f});
    m_playButton->Place().SetSize(button.Size() / Scale());
    m_playButton->Place().SetScale(Scale());
    m_playButton->Place().SetAnchoredPosition(button.Centre());
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCalendarPlaces>;
