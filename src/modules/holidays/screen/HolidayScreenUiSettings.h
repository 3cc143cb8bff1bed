#pragma once

#include "core/bundles/BundleOpening.h"
#include "modules/holidays/Holiday.h"
#include "ui/windows/WindowContracts.h"

namespace modules::holidays
{

/// What the event's screen is opened with.
struct HolidayScreenUiSettings
{
    std::shared_ptr<Holiday> Event;
    std::shared_ptr<const HolidayData> Data;
    HolidayFieldTabletSettings TabletSettings; ///< empty on phones
    core::BundleOpening Pictures;              ///< on their way
    std::string Placement;                     ///< where the player comes from
    bool ReturnToWinScreen = false;            ///< with the back button; else to the menu
    /// To lift it above other canvases.
    std::optional<int> SortingOrder;
    ui::Action OnUnload;
};

} // namespace modules::holidays
