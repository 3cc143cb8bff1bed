#pragma once

#include "shell/menu/banners/BannerContainer.h"
#include "shell/menu/banners/MainMenuBannersScroll.h"

namespace shell
{

/// A request whose turn comes or has come. Its callback runs once, whatever becomes of it.
struct BannerAnimationCommand
{
    BannerAnimationType Type;
    std::shared_ptr<BannerAnimation> Animation;
    ui::Action Callback;
};

/// The menu's row of banners. Several modules may show and hide theirs at the same time: motions that would
/// disturb each other wait for each other, and while the menu is covered all of them wait.
class BannersController final : public engine::Component, public IBannerSlots
{
public:
    static void Describe(auto& type) { type("Scroll", &BannersController::m_scroll); }

    IBannerSlot& AddSlot(const BannerData& data) override;
    MainMenuBannersScroll& Scroll() const { return *m_scroll; }

    /// The menu begins to be shown: what the player knows already is there from the first moment.
    void ShowKnown();
    void Show();
    void Hide();
    void Subscribe();
    void Unsubscribe() { m_canShowBannerAnimation = false; }

    /// Takes the place of an older request for the same banner.
    void AddAnimationToQueue(BannerAnimationCommand command);
    /// Requests for this banner are void.
    void Forget(const BannerAnimation& animation);
    /// Moves on to the banner that matters most.
    void UpdateFocus(bool immediately);
    void UpdateBannersFocus();

protected:
    void OnCreated() override;
    void OnDestroyed() override { Hide(); }

private:
    bool CanStart(BannerAnimationType type) const;
    void StartNextAnimationCommand();
    void Start(BannerAnimationCommand command);
    void OnAnimationCommandComplete(const BannerAnimation& animation);

    engine::ObjectRef<MainMenuBannersScroll> m_scroll;
    std::vector<BannerAnimationCommand> m_animationCommandsQueue;
    std::vector<BannerAnimationCommand> m_activeAnimationCommands;
    bool m_canShowBannerAnimation = false;
    engine::Subscription m_moved;
};

} // namespace shell
