#pragma once

#include "modules/events_core/SubControllerEventsProcessor.h"

namespace modules::events_core
{

/// The banners of all event types, for the menu.
class SubControllerBannersAdapter
{
public:
    explicit SubControllerBannersAdapter(const SubControllerEventsProcessor& processor)
        : m_processor(processor)
    {
    }

    engine::Event<SubControllerBannersAdapter, const BannerRequestMeta&> BannerRequestShow;
    engine::Event<SubControllerBannersAdapter, const EventKey&> BannerRequestHide;
    /// Passes on what the event types raise.
    void Initialize()
    {
        for (EventTypeControllerBase* type : m_processor.AllTypes())
        {
            IEventTypeProviderBanner& banners = type->ProviderBanner();
            m_subscriptions.push_back(banners.BannerRequestShow().Subscribe(
                [this](const BannerRequestMeta& banner) { BannerRequestShow.Raise(banner); }));
            m_subscriptions.push_back(banners.BannerRequestHide().Subscribe(
                [this](const EventKey& event) { BannerRequestHide.Raise(event); }));
        }
    }

    std::vector<BannerRequestMeta> GetVisibleBanners() const
    {
        std::vector<BannerRequestMeta> all;
        for (EventTypeControllerBase* type : m_processor.EnabledTypes())
            std::ranges::copy(type->ProviderBanner().GetVisibleBanners(), std::back_inserter(all));
        return all;
    }

private:
    const SubControllerEventsProcessor& m_processor;
    std::vector<engine::Subscription> m_subscriptions;
};

} // namespace modules::events_core
