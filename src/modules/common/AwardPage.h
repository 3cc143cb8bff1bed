#pragma once

#include "modules/common/AwardImage.h"
#include "modules/common/PagesPopup.h"

namespace modules::common
{

/// A page of a pop-up with an award. `ask` gets its picture and answers once.
PopupPage AwardPage(std::function<void(AwardImage::Answer)> ask, LocalizedText text);

} // namespace modules::common
