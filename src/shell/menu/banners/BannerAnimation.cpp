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
    const bool isKnown = !isFirstShowInEvent && m_banner->WasBannerShownInCurrentSession();
    m_controller->AddAnimationToQueue(
        {isKnown ? InstantShow : BannerAnimationType::Show, shared_from_this(), std::move(callback)});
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

bool BannerAnimation::DoAnimation(BannerAnimationType type, BannerArrival arrival, ui::Action onComplete)
{
    const bool isHiding = type == BannerAnimationType::Hide;
    const bool isToMove = m_banner && m_banner->Owner().IsActiveSelf() == isHiding;
    if (!isToMove)
    {
        onComplete();
        return false;
    }
    m_callback = std::move(onComplete);
    isHiding ? Go() : Come(type, arrival);
    return true;
}

void BannerAnimation::Come(BannerAnimationType type, BannerArrival arrival)
{
    const bool isInstant = type == BannerAnimationType::InstantShow;
    const bool makesRoom = !isInstant && arrival == BannerArrival::Later;
    PrepareBeforeShowAnimation(makesRoom ? 0 : 1);
    if (isInstant) return CompleteShowAnimation();

    const MainMenuBannersScroll& row = m_controller->Scroll();
    const int index = row.IndexOf(*m_banner);
    const bool isBehindOthers = index > 0 && index + 1 == int(row.Banners().size());
    const Sequence motion = makesRoom && isBehindOthers ? SlideIn() : Grow();
    if (makesRoom) motion.Join(OpenRoom(1));
    m_sequence = motion.OnComplete([this] { CompleteShowAnimation(); });
}

void BannerAnimation::Go()
{
    m_banner->SetReadyForFocus(false);
    m_sequence = Sequence(*m_banner)
                     .Append(Tween::Fade(m_banner->CanvasGroup(), 0, AnimationDuration, DefaultCurve()))
                     .Join(Tween::Scale(
                         m_banner->ContentParent(), AnimationStartScale, AnimationDuration, DefaultCurve()))
                     .Insert(BeforeHideAnimationDelay, OpenRoom(0))
                     .OnComplete([this] { CompleteHideAnimation(); });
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

Sequence BannerAnimation::Grow() const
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

Sequence BannerAnimation::SlideIn() const
{
    m_banner->ContentParent().Place().SetAnchoredPosition(
        {core::ScreenUtils::IsTablet() ? XOffsetForLastBannerAnimationTablet
                                       : XOffsetForLastBannerAnimationPhone,
            0});
    return Sequence(*m_banner).Append(
        Tween::MoveAnchoredX(m_banner->ContentParent(), 0, AnimationDuration, DefaultCurve()));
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
    Complete();
}

} // namespace shell
