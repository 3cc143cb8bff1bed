#pragma once

#include "modules/events_core/EventsController.h"
#include "modules/events_core/banners/EventBannerBase.h"

namespace modules::events_core
{

/// Keeps the events' banners in the game's menu. The menu says when it comes and goes.
class ClientEventsBannersController
{
public:
    /// Makes a place for an event's banner.
    using GetBannerHolder = std::function<IBannerHolder&(const EventKey& event, std::uint32_t startDate)>;

    ClientEventsBannersController(EventsController& events, GetBannerHolder getHolder)
        : m_events(events), m_getHolder(std::move(getHolder))
    {
    }

    /// Each time, also when it comes back with the menu.
    engine::Event<ClientEventsBannersController, const BannerRequestMeta&, IBannerHolder&> BannerShown;

    /// Those that events want to be seen now, the oldest event first.
    void OnShow();
    void OnHide();
    /// The menu is on top: banners take touches.
    void OnSubscribe();
    void OnUnsubscribe();

private:
    void ShowBanner(const BannerRequestMeta& request);
    void HideBanner(const EventKey& event);

    EventsController& m_events;
    GetBannerHolder m_getHolder;
    std::map<EventKey, engine::ObjectRef<EventBannerBase>> m_banners;
    bool m_isShown = false;
    bool m_isSubscribed = false;
    std::array<engine::Subscription, 2> m_requests;
};

} // namespace modules::events_core
