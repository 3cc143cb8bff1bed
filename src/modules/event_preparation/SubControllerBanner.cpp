#include "modules/event_preparation/SubControllerBanner.h"

#include "modules/event_preparation/EventPreparationController.h"

namespace modules::event_preparation
{

using events_core::BannerRequestMeta;

std::optional<BannerRequestMeta> SubControllerBanner::GetBanner(PreparationEvent& event)
{
    if (!event.CanShowBanner()) return {};

    const EventPreparationBannerData* data = event.Packages.GetBannerData();
    if (!data) return {};
    return BannerRequestMeta{event.Key(), data->GetBanner(), event.Data().StartTime};
}

void SubControllerBanner::RequestShowBanner(PreparationEvent& event)
{
    if (const auto banner = GetBanner(event)) m_show.Raise(*banner);
}

void SubControllerBanner::RequestHideBanner(const PreparationEvent& event)
{
    m_hide.Raise(event.Key());
}

std::vector<BannerRequestMeta> SubControllerBanner::GetVisibleBanners()
{
    std::vector<BannerRequestMeta> banners;
    for (const auto& event : m_controller.Processor.Events())
        if (auto banner = GetBanner(*event)) banners.push_back(std::move(*banner));
    return banners;
}

} // namespace modules::event_preparation
