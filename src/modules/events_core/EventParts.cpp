#include "modules/events_core/EventParts.h"

#include "engine/Type.h"
#include "modules/events_core/EventsController.h"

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

void CommonEventsThemedColor::SetEvent(const EventKey& event)
{
    m_event = event;
    OnApply();
}

void CommonEventsThemedColor::OnApply()
{
    const EventsController* events = EventsController::Instance();
    engine::Graphic* graphic = FindTarget();
    if (!m_event || !events || !graphic) return;

    if (const auto colour = events->Themes.GetColor(*m_event, Key))
        graphic->SetColour(UseAlpha ? *colour : colour->WithAlpha(graphic->GetColour().A));
}

} // namespace modules::events_core

template struct engine::Registered<modules::events_core::CommonEventsLocalizedSdfText>;
template struct engine::Registered<modules::events_core::CommonEventsThemedColor>;
