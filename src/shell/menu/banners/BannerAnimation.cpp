#include "shell/menu/banners/BannerAnimation.h"

#include "core/ScreenUtils.h"
#include "shell/menu/banners/BannersController.h"

namespace shell
{

using engine::Sequence;
using engine::Tween;

namespace
{

constexpr float AnimationStartScale = 0.75f;
constexpr double AnimationDuration = 0.4; // of every motion, in seconds
constexpr double BeforeAnimationDelay = 0.4;
constexpr double BeforeHideAnimationDelay = 0.1;
constexpr float XOffsetForLastBannerAnimationPhone = 200;
constexpr float XOffsetForLastBannerAnimationTablet = 400;

engine::Ease DefaultCurve()
{
    return engine::Ease::Bezier(0.13, 0.63, 0.12, 1.21);
}

} // namespace

BannerAnimation::BannerAnimation(BannersController& controller, BannerContainer& banner)
    : m_controller(controller), m_banner(banner)
{
}

void BannerAnimation::Show(bool isFirstShowInEvent, ui::Action callback)
{
    m_sequence.Complete();
    if (!m_controller || !m_banner)
    {
        if (callback) callback();
        return;
    }
    using enum BannerAnimationType;
    const BannerAnimationType type = isFirstShowInEvent                           ? FirstTimeShow
                                     : m_banner->WasBannerShownInCurrentSession() ? InstantShow
                                                                                  : BannerAnimationType::Show;
    m_controller->AddAnimationToQueue({type, shared_from_this(), std::move(callback)});
}

int BannerAnimation::PlaceInRow() const
{
    return m_banner ? m_banner->Data().Order : 0;
}

void BannerAnimation::Hide(bool, ui::Action callback)
{
    EndMotionQuietly();
    if (m_controller && m_banner)
        m_controller->AddAnimationToQueue(
            {BannerAnimationType::Hide, shared_from_this(), std::move(callback)});
    else if (callback)
        callback();
}

void BannerAnimation::DoFinalize()
{
    const auto self = shared_from_this();
    EndMotionQuietly();
    if (m_banner)
    {
        m_banner->SetReadyForFocus(false);
        m_banner->Owner().SetActive(false);
    }
    if (!m_controller) return;

    m_controller->Scroll().Remove(m_banner.Get());
    m_controller->Forget(*this);
}

void BannerAnimation::EndMotionQuietly()
{
    m_suppressFocusOnAnimationComplete = true;
    m_sequence.Complete();
    Complete(); // also when its object took the motion away
    m_suppressFocusOnAnimationComplete = false;
}

void BannerAnimation::Complete()
{
    if (const ui::Action callback = std::exchange(m_callback, nullptr)) callback();
}

void BannerAnimation::DoAnimation(BannerAnimationType type, ui::Action onComplete)
{
    const bool isHiding = type == BannerAnimationType::Hide;
    if (!m_banner || m_banner->Owner().IsActiveSelf() != isHiding) return onComplete();

    m_callback = std::move(onComplete);
    if (isHiding)
    {
        m_banner->SetReadyForFocus(false);
        m_sequence = GoAway().OnComplete([this] { CompleteHideAnimation(); });
        return;
    }
    PrepareBeforeShowAnimation(type == BannerAnimationType::FirstTimeShow ? 0 : 1);
    if (type == BannerAnimationType::InstantShow) return CompleteShowAnimation();

    const int index = m_controller->Scroll().IndexOf(*m_banner);
    const int last = int(m_controller->Scroll().Banners().size()) - 1;
    const Sequence motion = type == BannerAnimationType::Show || last == 0 ? GrowInPlace()
                            : index == last                                ? SlideInAsLast(index)
                                                                           : AppearInTheMiddle(index);
    m_sequence = motion.OnComplete([this] { CompleteShowAnimation(); });
}

void BannerAnimation::PrepareBeforeShowAnimation(float share)
{
    m_banner->SetReadyForFocus(false);
    Rest(share);
    m_banner->Owner().SetActive(true);
    m_controller->Scroll().Add(*m_banner);
    m_banner->OnShow();
}

/// As it looks when nothing moves.
void BannerAnimation::Rest(float share)
{
    m_banner->SetShare(share);
    m_banner->CanvasGroup().SetOpacity(1);
    m_banner->ContentParent().Place().SetScale(1);
    m_banner->ContentParent().Place().SetAnchoredPosition({});
}

Sequence BannerAnimation::GrowInPlace() const
{
    m_banner->ContentParent().Place().SetScale(AnimationStartScale);
    m_banner->CanvasGroup().SetOpacity(0);
    return Sequence(*m_banner)
        .Append(Tween::Scale(m_banner->ContentParent(), 1, AnimationDuration, DefaultCurve()))
        .Join(Tween::Fade(m_banner->CanvasGroup(), 1, AnimationDuration, DefaultCurve()));
}

/// How much room the others leave.
Tween BannerAnimation::OpenRoom(float share) const
{
    return Tween::To([banner = m_banner] { return banner->Share(); },
        [banner = m_banner, row = engine::ObjectRef(m_controller->Scroll())](float now)
        {
            banner->SetShare(now);
            row->Arrange();
        },
        share, AnimationDuration, DefaultCurve());
}

Sequence BannerAnimation::SlideInAsLast(int index) const
{
    MainMenuBannersScroll& row = m_controller->Scroll();
    const double delay = index == 1 ? BeforeAnimationDelay : row.MoveToBannerAtIndex(index - 1);
    m_banner->ContentParent().Place().SetAnchoredPosition(
        {core::ScreenUtils::IsTablet() ? XOffsetForLastBannerAnimationTablet
                                       : XOffsetForLastBannerAnimationPhone,
            0});
    return Sequence(*m_banner)
        .Interval(delay)
        .Append(OpenRoom(1))
        .Join(Tween::MoveAnchoredX(m_banner->ContentParent(), 0, AnimationDuration, DefaultCurve()));
}

Sequence BannerAnimation::AppearInTheMiddle(int index) const
{
    const double delay = m_controller->Scroll().MoveToBannerAtIndex(index - 1) + BeforeAnimationDelay;
    m_banner->ContentParent().Place().SetScale(AnimationStartScale);
    m_banner->CanvasGroup().SetOpacity(0);
    return Sequence(*m_banner)
        .Interval(delay)
        .Append(OpenRoom(1))
        .Append(Tween::Scale(m_banner->ContentParent(), 1, AnimationDuration, DefaultCurve()))
        .Join(Tween::Fade(m_banner->CanvasGroup(), 1, AnimationDuration))
        .Interval(BeforeAnimationDelay)
        .Call([controller = m_controller] { controller->UpdateFocus(false); });
}

Sequence BannerAnimation::GoAway() const
{
    MainMenuBannersScroll& row = m_controller->Scroll();
    const double delay = row.MoveToBannerAtIndex(row.IndexOf(*m_banner));
    return Sequence(*m_banner)
        .Interval(delay)
        .Append(Tween::Fade(m_banner->CanvasGroup(), 0, AnimationDuration, DefaultCurve()))
        .Join(Tween::Scale(m_banner->ContentParent(), AnimationStartScale, AnimationDuration, DefaultCurve()))
        .Insert(delay + BeforeHideAnimationDelay, OpenRoom(0));
}

void BannerAnimation::CompleteShowAnimation()
{
    Rest(1);
    m_controller->Scroll().Arrange();
    if (!m_suppressFocusOnAnimationComplete)
    {
        m_banner->SetReadyForFocus(true);
        m_controller->UpdateBannersFocus();
    }
    Complete();
}

void BannerAnimation::CompleteHideAnimation()
{
    m_banner->Owner().SetActive(false);
    m_controller->Scroll().Remove(m_banner.Get());
    m_controller->UpdateFocus(false);
    Complete();
}

} // namespace shell
