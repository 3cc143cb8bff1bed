#include "modules/events_core/banners/ClientEventsBannersController.h"

#include "engine/Template.h"

namespace modules::events_core
{

void ClientEventsBannersController::OnShow()
{
    if (m_isShown || !m_events.IsInitialized()) return;

    m_isShown = true;
    SubControllerBannersAdapter& adapter = m_events.BannersAdapter;
    m_requests = {adapter.BannerRequestShow.Subscribe([this](const auto& request) { ShowBanner(request); }),
        adapter.BannerRequestHide.Subscribe([this](const EventKey& event) { HideBanner(event); })};

    std::vector<BannerRequestMeta> visible = adapter.GetVisibleBanners();
    std::erase_if(m_banners,
        [&](const auto& shown)
        {
            const auto& [event, banner] = shown;
            if (banner &&
                std::ranges::find(visible, event, [](const EventKey& key) { return key; }) != visible.end())
                return false;
            if (banner) banner->Holder().DoDestroy();
            return true;
        });
    std::ranges::stable_sort(visible, {}, &BannerRequestMeta::StartDate);
    for (const BannerRequestMeta& request : visible)
        ShowBanner(request);
}

void ClientEventsBannersController::OnHide()
{
    m_isShown = false;
    m_requests = {};
}

void ClientEventsBannersController::ShowBanner(const BannerRequestMeta& request)
{
    engine::ObjectRef<EventBannerBase>& banner = m_banners[request];
    if (!banner)
    {
        IBannerHolder& holder = m_getHolder(request, request.StartDate);
        engine::Object& view = engine::MakeFromTemplate(request.View, holder.ContentParent());
        banner = view.FindBelow<EventBannerBase>();
        banner->Configure(holder, request);
    }
    banner->Show(
        [this, banner]
        {
            if (banner && m_isSubscribed) banner->Subscribe();
        });
    if (banner) BannerShown.Raise(request, banner->Holder());
}

void ClientEventsBannersController::HideBanner(const EventKey& event)
{
    const auto shown = m_banners.extract(event);
    if (!shown || !shown.mapped()) return;

    const engine::ObjectRef<EventBannerBase> banner = shown.mapped();
    banner->Unsubscribe();
    banner->Hide(
        [banner]
        {
            if (banner) banner->Holder().DoDestroy();
        });
}

void ClientEventsBannersController::OnSubscribe()
{
    if (!m_isShown || std::exchange(m_isSubscribed, true)) return;
    for (const auto& [event, banner] : m_banners)
        if (banner) banner->Subscribe();
}

void ClientEventsBannersController::OnUnsubscribe()
{
    if (!std::exchange(m_isSubscribed, false)) return;
    for (const auto& [event, banner] : m_banners)
        if (banner) banner->Unsubscribe();
}

} // namespace modules::events_core
