#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::event_preparation
{

class EventPreparationController;

/// Offers the game's win window a widget of each holiday: how far the player is, or an invitation. It depends
/// on the kind of game that was played.
class PreparationEventFeatureWinScreenWidgets final : public events_core::IEventTypeFeatureWinScreenWidgets
{
public:
    explicit PreparationEventFeatureWinScreenWidgets(EventPreparationController& controller)
        : m_controller(controller)
    {
    }

    std::vector<events_core::WinScreenWidgetPair> GetWidgets(int gameMode) override;

private:
    EventPreparationController& m_controller;
};

} // namespace modules::event_preparation
