#pragma once

#include "localization/components/LocalizedSdfComponent.h"
#include "modules/events_core/EventsController.h"
#include "themes/components/ThemedGraphics.h"
#include "ui/controls/ThemedButton.h"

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

/// Something that takes a value of the game's theme by its key, and here of the event's theme before that.
template <std::derived_from<themes::ThemedComponent> Themed>
class ThemedByEvent : public Themed, public IEventPart
{
public:
    void SetEvent(const EventKey& event) final
    {
        m_event = event;
        OnApply();
    }

protected:
    void OnApply() final
    {
        const EventsController* events = EventsController::Instance();
        if (m_event && events) ApplyOf(events->Themes, *m_event);
    }
    virtual void ApplyOf(const SubControllerThemes& themes, const EventKey& event) = 0;

private:
    std::optional<EventKey> m_event;
};

class CommonEventsThemedColor final : public ThemedByEvent<themes::ThemedColorCommon>
{
    void ApplyOf(const SubControllerThemes& themes, const EventKey& event) override;
};

class CommonEventsThemedSprite final : public ThemedByEvent<themes::ThemedSpriteCommon>
{
public:
    static void Describe(auto& type)
    {
        ThemedSpriteCommon::Describe(type);
        type("IsSetNativeSize", &CommonEventsThemedSprite::m_isSetNativeSize);
    }

private:
    void ApplyOf(const SubControllerThemes& themes, const EventKey& event) override;

    bool m_isSetNativeSize = false; ///< the image becomes as large as the sprite
};

/// Shows an object in some themes only.
class CommonEventsThemedState final : public ThemedByEvent<themes::ThemedComponent>
{
public:
    static void Describe(auto& type)
    {
        type("Key", &CommonEventsThemedState::m_key);
        type("Target", &CommonEventsThemedState::m_target);
    }

private:
    void ApplyOf(const SubControllerThemes& themes, const EventKey& event) override;

    std::string m_key;
    engine::ObjectRef<engine::Object> m_target;
};

/// Gives the button of its object a colour for each of its states.
class CommonEventsThemedStatesButton final : public ThemedByEvent<ui::ThemedButton>
{
    void ApplyOf(const SubControllerThemes& themes, const EventKey& event) override;
};

} // namespace modules::events_core
