/*
 * Makes banner requests from holidays, raised one at a time or gathered in a list. Both ways go
 * through GetBanner, so one set of conditions decides for both.
 */
#include "modules/holidays/SubControllerBanner.h"

#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

using events_core::BannerRequestMeta;

std::optional<BannerRequestMeta> SubControllerBanner::GetBanner(Holiday& event)
{
    if (!event.CanShowBanner()) return {};

    // The event may allow a banner while its banner data isn't there, so this needs a check of its
    // own.
    const HolidayBannerData* data = event.Packages.GetBannerData();
    if (!data) return {};
    return BannerRequestMeta{event.Key(), data->GetBanner(), event.Data().StartTime};
}

void SubControllerBanner::RequestShowBanner(Holiday& event)
{
    if (const auto banner = GetBanner(event)) m_show.Raise(*banner);
}

void SubControllerBanner::RequestHideBanner(const Holiday& event)
{
    // Sent without asking whether the banner was ever shown.
    m_hide.Raise(event.Key());
}

std::vector<BannerRequestMeta> SubControllerBanner::GetVisibleBanners()
{
    std::vector<BannerRequestMeta> banners;
    for (const auto& event : m_controller.Processor.Events())
        if (auto banner = GetBanner(*event)) banners.push_back(std::move(*banner));
    return banners;
}

} // namespace modules::holidays
