/*
 * Links the level side of the game with the holidays: requests to start a level go out through an
 * event, while results and questions about level bytes come in as calls that name the holiday by
 * id.
 */
#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::holidays
{

class HolidayController;

/// Passes on what happens in the levels of holidays.
class SubControllerLevels final : public events_core::IEventTypeProviderLevels
{
public:
    using EventPlayRequest = events_core::EventPlayRequest;

    explicit SubControllerLevels(HolidayController& controller) : m_controller(controller) {}

    /// The game plays it.
    void RequestLevel(const EventPlayRequest& request) { m_requestStart.Raise(request); }

    engine::EventSource<const EventPlayRequest&>& RequestLevelStart() override { return m_requestStart; }
    // The hash is passed on as the name hash that the event's packages are searched for.
    std::optional<platform::Bytes> GetBytesFromLevelPack(
        std::uint32_t eventId, std::uint32_t fileHash) override;

    void EventLevelStarted(const EventPlayRequest& request) override;
    void EventLevelProgressChanged(const EventPlayRequest& request, float progress) override;
    // The time and the boosters serve the statistics; the event gets just the request.
    void EventLevelCompleted(const EventPlayRequest& request, std::uint32_t seconds,
        const events_core::EventBoosters& boosters) override;
    void EventLevelLose(const EventPlayRequest& request, std::uint32_t seconds) override;

private:
    // Held by reference, so the controller must outlive this object.
    HolidayController& m_controller;
    engine::Event<SubControllerLevels, const EventPlayRequest&> m_requestStart;
};

} // namespace modules::holidays
