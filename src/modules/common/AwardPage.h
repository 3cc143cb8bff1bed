#pragma once

#include "modules/common/IPlayerAwards.h"
#include "modules/common/PagesPopup.h"

namespace modules::common
{

/// A page of a pop-up with an award.
PopupPage AwardPage(IPlayerAwards& awards, std::uint32_t award, LocalizedText text,
    std::string pageTemplate = "modules/award_page");

} // namespace modules::common
