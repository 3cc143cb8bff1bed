/*
 * Tells listeners when to show or hide a holiday's banner, and answers which ones are visible now.
 * The two events announce single changes, while GetVisibleBanners works out the whole list afresh
 * on each call.
 */
#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::holidays
{

class HolidayController;
class Holiday;

/// Which holidays have a banner in the menu.
class SubControllerBanner final : public events_core::IEventTypeProviderBanner
{
public:
    explicit SubControllerBanner(HolidayController& controller) : m_controller(controller) {}

    /// As soon as it can be seen.
    void RequestShowBanner(Holiday& event);
    void RequestHideBanner(const Holiday& event);

    engine::EventSource<const events_core::BannerRequestMeta&>& BannerRequestShow() override
    {
        return m_show;
    }
    engine::EventSource<const events_core::EventKey&>& BannerRequestHide() override { return m_hide; }
    std::vector<events_core::BannerRequestMeta> GetVisibleBanners() override;

private:
    // Empty unless the event allows a banner and its banner data is there. The event isn't const
    // because GetBannerData isn't either.
    static std::optional<events_core::BannerRequestMeta> GetBanner(Holiday& event);

    HolidayController& m_controller;
    engine::Event<SubControllerBanner, const events_core::BannerRequestMeta&> m_show;
    engine::Event<SubControllerBanner, const events_core::EventKey&> m_hide;
};

} // namespace modules::holidays
