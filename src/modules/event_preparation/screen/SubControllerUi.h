#pragma once

#include "modules/events_core/EventTypeControllerBase.h"
#include "modules/events_core/SubControllerUi.h"

namespace modules::event_preparation
{

class EventPreparationController;
class PreparationEvent;

/// What holidays show: their screen, and pop-ups about them.
class SubControllerUi final : public events_core::IEventTypeProviderUi
{
public:
    explicit SubControllerUi(EventPreparationController& controller) : m_controller(controller) {}

    std::string GetEventTitle(std::uint32_t eventId) override;
    std::optional<events_core::EventWinScreenData> GetWinScreenData(std::uint32_t eventId) override;
    std::optional<events_core::EventActionSheetData> GetActionSheetData(std::uint32_t eventId) override;
    bool TryShowPopup(OnClosed onClosed) override;
    bool OpenEventScreen(
        std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) override;

    /// Won, or out of time. False when it can't open.
    bool OpenFinishPopup(PreparationEvent& event, bool isWinPopup, OnClosed onClosed);

private:
    EventPreparationController& m_controller;
};

} // namespace modules::event_preparation
