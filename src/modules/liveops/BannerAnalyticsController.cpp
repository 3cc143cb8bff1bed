#include "modules/liveops/BannerAnalyticsController.h"

#include "modules/common/BannerType.h"

namespace modules::liveops
{

void BannerAnalyticsController::OnFocusChanged(bool isFocus)
{
    m_isFocus = isFocus;
    if (m_isFocus && !m_isSent) Send();
}

void BannerAnalyticsController::ResetSessionFlag()
{
    m_isSent = false;
    if (m_isFocus) Send();
}

void BannerAnalyticsController::Send()
{
    const LiveOpsEvent* event = m_event.Current();
    if (!event) return;

    using State = LiveOpsAnalytics::BannerState;
    m_isSent = true;
    LiveOpsAnalytics::LiveopsShowBanner(event->AnalyticsMeta(),
        event->CanShowFullUi() ? State::ready : State::loading, std::string(common::BannerType));
}

} // namespace modules::liveops
