#include "ads/AdsAdaptiveBanner.h"

#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Screen.h"

namespace ads
{

void AdsAdaptiveBanner::UpdateBanner(native_bridge::AdsManager& ads)
{
    if (core::ScreenUtils::IsTablet()) return;

    constexpr float HeightToWidth = 5 / 32.f;
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    const float height = screen.Width() * HeightToWidth;
    const float top = height + core::ScreenUtils::SafeArea().Y;
    ads.SetBannerNormalizedRect({0, 1 - top / screen.Height(), 1, height / screen.Height()});
}

} // namespace ads
