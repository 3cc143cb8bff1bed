#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::event_preparation
{

class EventPreparationController;
class PreparationEvent;

/// Reminds an absent player of a holiday, once a day at the most.
class PreparationEventFeatureNotifications final : public events_core::IEventTypeFeatureNotifications
{
public:
    explicit PreparationEventFeatureNotifications(EventPreparationController& controller)
        : m_controller(controller)
    {
    }

    std::vector<events_core::EventNotificationData> GetNotifications() override;

private:
    EventPreparationController& m_controller;
};

/// Links to "preparation" open a holiday: the one that "eventid" names, else any.
class SubControllerDeepLink final : public events_core::IEventTypeFeatureDeeplink
{
public:
    explicit SubControllerDeepLink(EventPreparationController& controller) : m_controller(controller) {}

    bool TryOpenByDeeplink(const common::DeepLink& deeplink) override;

private:
    bool TryOpenEvent(PreparationEvent& event);

    EventPreparationController& m_controller;
};

/// Lets games that are no level of an event count for those that take any.
class PreparationEventFeatureAnyLevels final : public events_core::IEventTypeFeatureAnyLevels
{
public:
    explicit PreparationEventFeatureAnyLevels(EventPreparationController& controller)
        : m_controller(controller)
    {
    }

    void AnyLevelStarted(const events_core::AnyLevel& level) override;
    void AnyLevelCompleted(const events_core::AnyLevel& level) override;

private:
    void Tell(const events_core::AnyLevel& level, void (PreparationEvent::*what)());

    EventPreparationController& m_controller;
};

} // namespace modules::event_preparation
