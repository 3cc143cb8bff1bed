#include "modules/events_core/EventParts.h"

#include "engine/Type.h"
#include "themes/components/ThemeValues.h"

namespace modules::events_core
{

void SetEventOf(const engine::Object& object, const EventKey& event)
{
    for (IEventPart* part : object.FindAllBelow<IEventPart>())
        part->SetEvent(event);
}

void CommonEventsLocalizedSdfText::SetEvent(const EventKey& event)
{
    m_event = event;
    OnLanguageChange();
}

void CommonEventsLocalizedSdfText::SetNewKey(std::string key)
{
    m_key = std::move(key);
    OnLanguageChange();
}

void CommonEventsLocalizedSdfText::OnLanguageChange()
{
    const EventsController* events = EventsController::Instance();
    if (!m_event || !events) return;

    TextField()->SetText(events->Localization.GetTranslation(m_key, *m_event));
    InvokeChanged();
}

void CommonEventsThemedColor::ApplyOf(const SubControllerThemes& themes, const EventKey& event)
{
    engine::Graphic* graphic = FindTarget();
    const auto colour = themes.GetColor(event, Key);
    if (graphic && colour) graphic->SetColour(UseAlpha ? *colour : colour->WithAlpha(graphic->GetColour().A));
}

void CommonEventsThemedSprite::ApplyOf(const SubControllerThemes& themes, const EventKey& event)
{
    engine::Image* image = FindTarget();
    const auto sprite = themes.GetSprite(event, Key);
    if (!image || !sprite) return;

    themes::ApplySprite(*image, *sprite, UsePPU);
    if (m_isSetNativeSize) image->SetNativeSize();
}

void CommonEventsThemedState::ApplyOf(const SubControllerThemes& themes, const EventKey& event)
{
    const auto state = themes.GetState(event, m_key);
    if (m_target && state) m_target->SetActive(*state);
}

void CommonEventsThemedStatesButton::ApplyOf(const SubControllerThemes& themes, const EventKey& event)
{
    ApplyColours([&](std::string_view key) { return themes.GetColor(event, key); });
}

} // namespace modules::events_core

template struct engine::Registered<modules::events_core::CommonEventsLocalizedSdfText>;
template struct engine::Registered<modules::events_core::CommonEventsThemedColor>;
template struct engine::Registered<modules::events_core::CommonEventsThemedSprite>;
template struct engine::Registered<modules::events_core::CommonEventsThemedState>;
template struct engine::Registered<modules::events_core::CommonEventsThemedStatesButton>;
