#pragma once

#include "core/bundles/BundleOpening.h"
#include "modules/event_preparation/PreparationEvent.h"
#include "ui/windows/WindowContracts.h"

namespace modules::event_preparation
{

/// What the event's screen is opened with.
struct EventPreparationScreenUiSettings
{
    std::shared_ptr<PreparationEvent> Event;
    std::shared_ptr<const EventPreparationData> Data;
    EventPreparationFieldTabletSettings TabletSettings; ///< empty on phones
    core::BundleOpening Pictures;                       ///< on their way
    std::string Placement;                              ///< where the player comes from
    bool ReturnToWinScreen = false;                     ///< with the back button; else to the menu
    ui::Action OnUnload;
};

} // namespace modules::event_preparation
