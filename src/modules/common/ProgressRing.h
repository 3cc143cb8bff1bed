#pragma once

#include "ui/controls/ProgressRing.h"

namespace modules::common
{

using ui::ProgressRing;

} // namespace modules::common
