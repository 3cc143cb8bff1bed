#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::holidays
{

class HolidayController;

/// Offers the game's win window a widget of each holiday: how far the player is, or an invitation. It depends
/// on the kind of game that was played.
class HolidayFeatureWinScreenWidgets final : public events_core::IEventTypeFeatureWinScreenWidgets
{
public:
    explicit HolidayFeatureWinScreenWidgets(HolidayController& controller) : m_controller(controller) {}

    std::vector<events_core::WinScreenWidgetPair> GetWidgets(int gameMode) override;

private:
    HolidayController& m_controller;
};

} // namespace modules::holidays
