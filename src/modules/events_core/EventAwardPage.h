#pragma once

#include "modules/common/PagesPopup.h"
#include "modules/events_core/EventsAdapters.h"

namespace modules::events_core
{

/// A page of a pop-up with an award.
common::PopupPage EventAwardPage(
    IEventsAdapterAwards& awards, std::uint32_t award, common::LocalizedText text);

} // namespace modules::events_core
