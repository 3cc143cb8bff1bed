/*
 * Moves a banner in and out by scale and opacity, and fades one of its views into another. Begin
 * ends the running motion and stores the new callback; Complete hands that callback out. All
 * motions share one tween and one callback, so one runs at a time. Where there is nothing to
 * animate, the end state is set at once.
 */
#include "ui/kit/DefaultBannerAnimation.h"

namespace ui
{

namespace
{

constexpr float AnimationHideLoadingBanner = 0.8f; // seconds
constexpr float AnimationShowBanner = 0.8f;
constexpr float LargeBannerScale = 1.3f;

} // namespace

DefaultBannerAnimation::DefaultBannerAnimation(engine::Object& banner, engine::CanvasGroup* canvasGroup)
    : m_banner(banner), m_canvasGroup(canvasGroup ? canvasGroup : banner.FindBelow<engine::CanvasGroup>())
{
}

void DefaultBannerAnimation::Show(bool animated, Action callback)
{
    Begin(std::move(callback));
    if (!m_banner || m_banner->IsActiveSelf() || !animated) return ShowComplete();

    m_banner->SetActive(true);
    const engine::Vector3 scale = m_banner->Place().Scale();
    m_banner->Place().SetScale(LargeBannerScale);
    const engine::Sequence sequence(*m_banner);
    // Both parts are linear because the sequence as a whole is eased; easing them here too would
    // bend the curve twice.
    sequence.Append(engine::Tween::Scale(m_banner.Get(), scale, AnimationShowBanner, engine::Ease::Linear));
    if (m_canvasGroup)
    {
        m_canvasGroup->SetBlocksTouches(false);
        m_canvasGroup->SetOpacity(0);
        sequence.Join(engine::Tween::Fade(m_canvasGroup, 1, AnimationShowBanner, engine::Ease::Linear));
    }
    m_sequence = sequence.Eased(engine::Ease::InOutQuad).RealTime().OnComplete([this] { ShowComplete(); });
}

void DefaultBannerAnimation::ShowComplete()
{
    if (m_banner)
    {
        m_banner->SetActive(true);
        m_banner->Place().SetScale(1);
    }
    if (m_canvasGroup)
    {
        m_canvasGroup->SetOpacity(1);
        m_canvasGroup->SetBlocksTouches(true);
    }
    Complete();
}

void DefaultBannerAnimation::Hide(bool animated, Action callback)
{
    Begin(std::move(callback));
    if (!m_banner || !m_banner->IsActiveSelf() || !animated || !m_canvasGroup) return HideComplete();

    m_canvasGroup->SetBlocksTouches(false);
    m_canvasGroup->SetOpacity(1);
    m_sequence = engine::Tween::Fade(m_canvasGroup, 0, AnimationHideLoadingBanner, engine::Ease::InOutQuad)
                     .RealTime()
                     .OnComplete([this] { HideComplete(); });
}

void DefaultBannerAnimation::HideComplete()
{
    if (m_canvasGroup)
    {
        m_canvasGroup->SetBlocksTouches(true);
        m_canvasGroup->SetOpacity(0);
    }
    if (m_banner) m_banner->SetActive(false);
    Complete();
}

void DefaultBannerAnimation::ChangeView(
    engine::Object& from, engine::Object& to, Action activateTo, Action callback)
{
    // The views have already changed places, so activateTo isn't run again, and a fade still under
    // way goes on.
    if (to.IsActiveSelf() && !from.IsActiveSelf())
    {
        if (callback) callback();
        return;
    }
    Begin(std::move(callback));
    // Runs later, when the first view has faded out, so it holds refs and checks them: a view may
    // be gone by then.
    const Action change =
        [from = engine::ObjectRef(from), to = engine::ObjectRef(to), activateTo = std::move(activateTo)]
    {
        if (from) from->SetActive(false);
        if (to) to->SetActive(true);
        if (activateTo) activateTo();
    };
    if (!m_canvasGroup)
    {
        change();
        return Complete();
    }
    m_canvasGroup->SetOpacity(1);
    m_sequence =
        engine::Sequence(*m_canvasGroup)
            .Append(engine::Tween::Fade(m_canvasGroup, 0, AnimationHideLoadingBanner).OnComplete(change))
            .Append(engine::Tween::Fade(m_canvasGroup, 1, AnimationShowBanner))
            .RealTime()
            .OnComplete([this] { Complete(); });
}

void DefaultBannerAnimation::Begin(Action callback)
{
    // Must come before the callback is replaced: the end of the old motion runs m_callback, which
    // would otherwise be the new one.
    m_sequence.Complete();
    m_callback = std::move(callback);
}

void DefaultBannerAnimation::Complete()
{
    // Emptied before the call, so that a callback which starts another motion can store its own.
    if (const Action callback = std::exchange(m_callback, nullptr)) callback();
}

} // namespace ui
