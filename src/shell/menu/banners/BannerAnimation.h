#pragma once

#include "engine/Sequence.h"
#include "ui/kit/IBannerAnimation.h"

namespace shell
{

class BannerContainer;
class BannersController;

/// In the order in which waiting ones get their turn.
enum class BannerAnimationType
{
    /// Grows in its place.
    Show = 0,
    InstantShow = 1,
    Hide = 2,
    /// The others make room for it.
    FirstTimeShow = 3,
};

/// Those that come in their own place may do so together.
inline bool RunsWithOthers(BannerAnimationType type)
{
    return type == BannerAnimationType::Show || type == BannerAnimationType::InstantShow;
}

/// How one banner comes into the row and goes. A request waits for its turn.
class BannerAnimation final : public ui::IBannerAnimation,
                              public std::enable_shared_from_this<BannerAnimation>
{
public:
    BannerAnimation(BannersController& controller, BannerContainer& banner);

    void Show(bool isFirstShowInEvent, ui::Action callback) override;
    void Hide(bool animated, ui::Action callback) override;
    /// The banner is gone at once, and with it what was asked for before.
    void DoFinalize() override;

    /// Its turn has come. `onComplete` runs once, at once when the banner is already as it should be.
    void DoAnimation(BannerAnimationType type, ui::Action onComplete);

    int PlaceInRow() const;

private:
    void PrepareBeforeShowAnimation(float share);
    void Rest(float share);
    engine::Sequence GrowInPlace() const;
    engine::Sequence SlideInAsLast(int index) const;
    engine::Sequence AppearInTheMiddle(int index) const;
    engine::Sequence GoAway() const;
    engine::Tween OpenRoom(float share) const;
    void CompleteShowAnimation();
    void CompleteHideAnimation();
    void Complete();
    /// Jumps to the end of what runs, without a moment of focus.
    void EndMotionQuietly();

    engine::ObjectRef<BannersController> m_controller;
    engine::ObjectRef<BannerContainer> m_banner;
    ui::Action m_callback;
    engine::Tween m_sequence;
    bool m_suppressFocusOnAnimationComplete = false;
};

} // namespace shell
