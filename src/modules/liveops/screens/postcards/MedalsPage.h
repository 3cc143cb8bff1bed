#pragma once

#include "modules/common/PagesPopup.h"
#include "modules/liveops/LiveOpsAdapters.h"

namespace modules::liveops
{

/// The medals of a won event with postcards, in the order of their cards: one alone, two side by side, or
/// three with the last one in the middle.
common::PopupPage MedalsPage(
    ILiveOpsAwards& awards, std::vector<std::uint32_t> medals, common::LocalizedText text);

} // namespace modules::liveops
