#pragma once

#include "modules/events_core/EventsCoreAnalytics.h"

namespace modules::events_core
{

/// Tells the statistics that a player has seen an event's banner, once in a session.
class CommonEventBannerAnalytics
{
public:
    using Additions = EventsCoreAnalytics::Additions;

    CommonEventBannerAnalytics(
        AnalyticsEventMeta meta, std::function<std::uint32_t()> getSegment,
        std::function<Additions()> getAdditions = [] { return Additions(); })
        : m_meta(std::move(meta)), m_getSegment(std::move(getSegment)),
          m_getAdditions(std::move(getAdditions))
    {
    }

    EventShowState State = EventShowState::ready;
    std::string BannerType;

    void OnFocusChanged(bool isFocus)
    {
        if (isFocus && !m_isFocus && !std::exchange(m_isSent, true)) Send();
        m_isFocus = isFocus;
    }
    /// A new session begins.
    void ResetSessionFlag()
    {
        m_isSent = m_isFocus;
        if (m_isFocus) Send();
    }

private:
    void Send() const
    {
        EventsCoreAnalytics::ShowBanner(State, m_meta, m_getSegment(), BannerType, m_getAdditions());
    }

    AnalyticsEventMeta m_meta;
    std::function<std::uint32_t()> m_getSegment;
    std::function<Additions()> m_getAdditions;
    bool m_isFocus = false;
    bool m_isSent = false;
};

} // namespace modules::events_core
