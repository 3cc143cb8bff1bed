#pragma once

#include "modules/common/PagesPopup.h"
#include "modules/liveops/LiveOpsController.h"

namespace modules::liveops
{

/// How the current event ended, with its sign where it has one.
common::PopupPage FinishPageOf(const LiveOpsController& controller, common::LocalizedText text);

} // namespace modules::liveops
