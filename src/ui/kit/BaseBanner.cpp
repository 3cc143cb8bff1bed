/*
 * Keeps the state of a banner and passes its comings and goings to an animation, which Initialize
 * must have set before Hide or SetBannerState. Show only notes that the banner is wanted; by
 * default the derived class then picks a state in UpdateBannerState.
 */
#include "ui/kit/BaseBanner.h"

#include "ui/kit/DefaultBannerAnimation.h"

namespace ui
{

void BannerBase::Initialize(std::unique_ptr<IBannerAnimation> bannerAnimation)
{
    m_animation = bannerAnimation ? std::move(bannerAnimation)
                                  : std::make_unique<DefaultBannerAnimation>(GetRoot(), m_canvasGroup.Get());
    OnInitialize();
}

void BannerBase::Show()
{
    m_isShown = true;
    OnShow();
}

void BannerBase::Hide()
{
    m_isShown = false;
    m_animation->DoFinalize();
    if (HasView())
        SetBannerState(BannerState::Hidden, false);
    else
        m_state = BannerState::Hidden;
}

void BannerBase::Subscribe()
{
    if (!CanSubscribe()) return;

    m_isSubscribed = true;
    OnSubscribe();
}

void BannerBase::Unsubscribe()
{
    if (!std::exchange(m_isSubscribed, false)) return;
    OnUnsubscribe();
}

void BannerBase::SetBannerState(BannerState state, bool animated, Action callback)
{
    if (m_state == state) return;

    switch (state)
    {
    case BannerState::Hidden:
        // Stored before the animation starts, because that may end at once and run the callback
        // inside this call, which then reads the new state.
        m_state = state;
        m_animation->Hide(animated, std::move(callback));
        break;
    case BannerState::Loading:
        m_state = state;
        break;
    case BannerState::Active:
    case BannerState::ActiveStub:
        m_state = state;
        m_animation->Show(animated, std::move(callback));
        break;
    default:
        throw std::out_of_range("state");
    }
    OnStateUpdated();
}

void BannerBase::OnEnabled()
{
    if (m_isShown) OnBecomeVisible();
}

void BannerBase::OnFocusChanged(bool hasFocus)
{
    if (hasFocus && m_isSubscribed) OnFocused();
}

} // namespace ui
