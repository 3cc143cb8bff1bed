#pragma once

#include "modules/common/IPlayerAwards.h"
#include "modules/common/PagesPopup.h"

namespace modules::liveops
{

/// The medals of a won event with postcards, in the order of their cards: one alone, two side by side, or
/// three with the last one in the middle.
common::PopupPage MedalsPage(
    common::IPlayerAwards& awards, std::vector<std::uint32_t> medals, common::LocalizedText text);

} // namespace modules::liveops
