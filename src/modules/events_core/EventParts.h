#pragma once

#include "localization/components/LocalizedSdfComponent.h"
#include "modules/events_core/EventPlay.h"
#include "themes/components/ThemedGraphics.h"

namespace modules::events_core
{

/// A part of a template that waits to be told which event it belongs to. Until then it stays as it is.
class IEventPart
{
public:
    virtual ~IEventPart() = default;
    virtual void SetEvent(const EventKey& event) = 0;
};

/// Tells all parts of an object and below it.
void SetEventOf(const engine::Object& object, const EventKey& event);

/// A text of the event, or of the game where the event has none.
class CommonEventsLocalizedSdfText final : public localization::LocalizedSdfComponent, public IEventPart
{
public:
    static void Describe(auto& type)
    {
        LocalizedSdfComponent::Describe(type);
        type("Key", &CommonEventsLocalizedSdfText::m_key);
    }

    void SetEvent(const EventKey& event) override;
    void SetNewKey(std::string key);

protected:
    void OnLanguageChange() override;

private:
    std::string m_key;
    std::optional<EventKey> m_event;
};

/// A colour of the event's theme, or else of the game's.
class CommonEventsThemedColor final : public themes::ThemedColorCommon, public IEventPart
{
public:
    void SetEvent(const EventKey& event) override;

protected:
    void OnApply() override;

private:
    std::optional<EventKey> m_event;
};

} // namespace modules::events_core
