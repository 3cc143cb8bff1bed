#include "modules/events_core/banners/EventBannerBase.h"

namespace modules::events_core
{

void EventBannerBase::Configure(IBannerHolder& holder, const EventKey& event)
{
    m_holder = &holder;
    m_event = event;
    m_focusChanged = holder.OnFocusChanged().Subscribe([this](bool isFocus) { OnFocusChanged(isFocus); });
    OnConfigured();
    OnFocusChanged(holder.IsFocus());
}

void EventBannerBase::Subscribe()
{
    if (!std::exchange(m_isSubscribed, true)) OnSubscribe();
}

void EventBannerBase::Unsubscribe()
{
    if (std::exchange(m_isSubscribed, false)) OnUnsubscribe();
}

} // namespace modules::events_core
