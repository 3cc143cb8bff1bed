#pragma once

#include "modules/daily_challenge/banner/DailyChallengeBannerController.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

class DailyChallengeWrapper;

/// Today's level among the menu's banners.
class DailyChallengeMenuBanner final : public shell::IMenuBanners
{
public:
    /// There is none without its module.
    explicit DailyChallengeMenuBanner(DailyChallengeWrapper&) {}

    void InitializeBanners(shell::IBannerSlots& slots) override;
    void ShowBanners() override;
    void HideBanners() override;
    void SubscribeBanners() override;
    void UnsubscribeBanners() override;

private:
    shell::IBannerSlot* m_slot = nullptr; ///< there as long as the banner
    engine::ObjectRef<modules::daily_challenge::DailyChallengeBannerController> m_banner;
};

} // namespace bindings
