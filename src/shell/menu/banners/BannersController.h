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

/// The menu's row of banners. What is asked for in one frame comes and goes together; requests wait while
/// something moves or a finger drags the row, and while the menu is covered.
class BannersController final : public engine::Component, public IBannerSlots, public engine::ILateFrame
{
public:
    static void Describe(auto& type) { type("Scroll", &BannersController::m_scroll); }

    IBannerSlot& AddSlot(const BannerData& data) override;
    MainMenuBannersScroll& Scroll() const { return *m_scroll; }

    /// The menu begins to be shown: what is wanted by now has its place from the first moment on.
    void ShowKnown();
    void Show();
    void Hide();
    void Subscribe() { m_canShowBannerAnimation = true; }
    void Unsubscribe() { m_canShowBannerAnimation = false; }

    /// Takes the place of an older request for the same banner.
    void AddAnimationToQueue(BannerAnimationCommand command);
    /// Requests for this banner are void.
    void Forget(const BannerAnimation& animation);
    void UpdateBannersFocus();
    void OnLateFrame() override;

protected:
    void OnCreated() override;
    void OnDestroyed() override { Hide(); }

private:
    /// Moves on to the banner that matters most.
    void UpdateFocus(bool immediately);
    void StartWaitingAnimations(BannerArrival arrival);
    /// False when there was nothing to do.
    bool Start(BannerAnimationCommand command, BannerArrival arrival);
    void OnAnimationCommandComplete(const BannerAnimation& animation);

    engine::ObjectRef<MainMenuBannersScroll> m_scroll;
    std::vector<BannerAnimationCommand> m_animationCommandsQueue;
    std::vector<BannerAnimationCommand> m_activeAnimationCommands;
    bool m_canShowBannerAnimation = false;
    engine::Subscription m_moved;
};

} // namespace shell
