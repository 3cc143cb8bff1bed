#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::event_preparation
{

class EventPreparationController;
class PreparationEvent;

/// Which holidays have a banner in the menu.
class SubControllerBanner final : public events_core::IEventTypeProviderBanner
{
public:
    explicit SubControllerBanner(EventPreparationController& controller) : m_controller(controller) {}

    /// As soon as it can be seen.
    void RequestShowBanner(PreparationEvent& event);
    void RequestHideBanner(const PreparationEvent& event);

    engine::EventSource<const events_core::BannerRequestMeta&>& BannerRequestShow() override
    {
        return m_show;
    }
    engine::EventSource<const events_core::EventKey&>& BannerRequestHide() override { return m_hide; }
    std::vector<events_core::BannerRequestMeta> GetVisibleBanners() override;

private:
    static std::optional<events_core::BannerRequestMeta> GetBanner(PreparationEvent& event);

    EventPreparationController& m_controller;
    engine::Event<SubControllerBanner, const events_core::BannerRequestMeta&> m_show;
    engine::Event<SubControllerBanner, const events_core::EventKey&> m_hide;
};

} // namespace modules::event_preparation
