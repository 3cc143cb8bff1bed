#include "ads/InterstitialOverlay.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"

namespace ads
{

namespace
{

constexpr double Duration = 0.4;
constexpr double HideDelay = 0.1; // twice as long on tablets

} // namespace

void InterstitialOverlay::OnCreated()
{
    m_image->SetColour(m_image->GetColour().WithAlpha(0));
    m_image->SetTakesTouches(false);
}

void InterstitialOverlay::PlayShow(std::function<void()> onComplete)
{
    m_running.Kill();
    m_isShowing = true;
    m_image->SetTakesTouches(true);
    m_running = engine::Tween::Fade(
        engine::ObjectRef<engine::ITinted>(*m_image), 1, Duration, engine::Ease::InOutQuad)
                    .RealTime()
                    .OnComplete(std::move(onComplete));
}

void InterstitialOverlay::PlayHide()
{
    if (!m_image) return; // the program ends
    m_running.Kill();
    m_running = engine::Tween::Fade(
        engine::ObjectRef<engine::ITinted>(*m_image), 0, Duration, engine::Ease::InOutQuad)
                    .After(core::ScreenUtils::IsTablet() ? 2 * HideDelay : HideDelay)
                    .RealTime()
                    .OnComplete(
                        [this]
                        {
                            m_image->SetTakesTouches(false);
                            m_isShowing = false;
                            OnAfterHide.Raise();
                        });
}

} // namespace ads

template struct engine::Registered<ads::InterstitialOverlay>;
