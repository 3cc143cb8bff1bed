#pragma once

#include "engine/Sequence.h"
#include "ui/kit/IBannerAnimation.h"

namespace shell
{

class BannerContainer;
class BannersController;

/// In the order in which waiting ones begin.
enum class BannerAnimationType
{
    InstantShow,
    Hide,
    Show,
};

enum class BannerArrival
{
    /// It has its place from the first moment on.
    WithMenu,
    /// The others make room for it.
    Later,
};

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

    /// Its turn has come. `onComplete` runs once; at once, with false for an answer, when the banner is
    /// already as it should be.
    bool DoAnimation(BannerAnimationType type, BannerArrival arrival, ui::Action onComplete);

    int PlaceInRow() const;

private:
    void Come(BannerAnimationType type, BannerArrival arrival);
    void Go();
    void PrepareBeforeShowAnimation(float share);
    void Rest(float share);
    engine::Sequence Grow() const;
    engine::Sequence SlideIn() const;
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
