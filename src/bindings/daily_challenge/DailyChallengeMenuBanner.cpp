#include "bindings/daily_challenge/DailyChallengeMenuBanner.h"

#include "engine/Template.h"

namespace bindings
{

using modules::daily_challenge::DailyChallengeBannerController;

void DailyChallengeMenuBanner::InitializeBanners(shell::IBannerSlots& slots)
{
    m_slot = &slots.AddSlot({.Order = 10, .FocusPriority = 10});
    m_banner = engine::MakeFromTemplate("daily/banner", m_slot->ContentParent())
                   .Find<DailyChallengeBannerController>();
}

void DailyChallengeMenuBanner::ShowBanners()
{
    if (!m_banner) return;
    m_banner->Show();
    m_slot->Animation()->Show(false, {});
}

void DailyChallengeMenuBanner::HideBanners()
{
    if (m_banner) m_banner->Hide();
}

void DailyChallengeMenuBanner::SubscribeBanners()
{
    if (m_banner) m_banner->Subscribe();
}

void DailyChallengeMenuBanner::UnsubscribeBanners()
{
    if (m_banner) m_banner->Unsubscribe();
}

} // namespace bindings
