#pragma once

#include "core/VTime.h"
#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::holidays
{

class HolidayController;
class Holiday;

/// Reminds an absent player of a holiday, once a day at the most.
class HolidayFeatureNotifications final : public events_core::IEventTypeFeatureNotifications
{
public:
    explicit HolidayFeatureNotifications(HolidayController& controller) : m_controller(controller) {}

    std::vector<events_core::EventNotificationData> GetNotifications() override;
    /// The player is back: what hasn't come by now never will.
    void OnReturn() { m_returned = core::VTime::Now(); }

private:
    HolidayController& m_controller;
    engine::DateTime m_returned = core::VTime::Now();
};

/// Links to "preparation" open a holiday: the one that "eventid" names, else any.
class SubControllerDeepLink final : public events_core::IEventTypeFeatureDeeplink
{
public:
    explicit SubControllerDeepLink(HolidayController& controller) : m_controller(controller) {}

    bool TryOpenByDeeplink(const common::DeepLink& deeplink) override;

private:
    bool TryOpenEvent(Holiday& event);

    HolidayController& m_controller;
};

/// Lets games that are no level of an event count for those that take any.
class HolidayFeatureAnyLevels final : public events_core::IEventTypeFeatureAnyLevels
{
public:
    explicit HolidayFeatureAnyLevels(HolidayController& controller) : m_controller(controller) {}

    void AnyLevelStarted(const events_core::AnyLevel& level) override;
    void AnyLevelCompleted(const events_core::AnyLevel& level) override;

private:
    void Tell(const events_core::AnyLevel& level, void (Holiday::*what)());

    HolidayController& m_controller;
};

} // namespace modules::holidays
