#include "modules/events_core/banners/SimpleBannerHolder.h"

#include "engine/Type.h"

namespace modules::events_core
{

void SimpleBannerHolder::DoAnimationShow(bool isFirstShow, ui::Action onDone)
{
    if (isFirstShow) return Fade(1, std::move(onDone));

    m_fading.Kill();
    m_group->SetOpacity(1);
    onDone();
}

void SimpleBannerHolder::Fade(float opacity, ui::Action onDone)
{
    constexpr double Duration = 0.5; // seconds
    m_fading.Kill();
    m_fading = engine::Tween::Fade(m_group, opacity, Duration).OnComplete(std::move(onDone));
}

void SimpleBannerHolder::FocusChanged(bool isFocus)
{
    m_isFocus = isFocus;
    m_focusChanged.Raise(isFocus);
}

} // namespace modules::events_core

template struct engine::Registered<modules::events_core::SimpleBannerHolder>;
