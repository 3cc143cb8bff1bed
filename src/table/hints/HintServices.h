#pragma once

#include "table/hints/IBackgroundController.h"
#include "table/hints/IDiceHighlightController.h"
#include "table/hints/IPopoverController.h"
#include "table/hints/ITooltipController.h"

namespace table
{

/// All that can explain something on the table.
struct HintServices
{
    ITooltipController& TooltipController;
    IPopoverController& PopoverController;
    IBackgroundController& BackgroundController;
    IDiceHighlightController& DiceHighlightController;
};

} // namespace table
