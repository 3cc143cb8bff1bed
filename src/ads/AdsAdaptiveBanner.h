#pragma once

#include "native_bridge/AdsManager.h"

namespace ads
{

/// Tells the phone how high the banner below the game may be. On tablets there is room for any.
class AdsAdaptiveBanner
{
public:
    static void UpdateBanner(native_bridge::AdsManager& ads);
};

} // namespace ads
