#include "modules/holidays/screen/HolidayScreenAppearAnimation.h"

#include "engine/Tween.h"
#include "engine/Type.h"

namespace modules::holidays
{

namespace
{

constexpr float ScreenAppearDuration = 0.3f; // seconds

} // namespace

void HolidayScreenAppearAnimation::Prepare(core::BundleOpening pictures, std::function<bool()> onLoaded)
{
    m_pictures = std::move(pictures);
    m_onLoaded = std::move(onLoaded);
}

void HolidayScreenAppearAnimation::PlayShow(ui::Action showLogic, ui::Action onComplete)
{
    m_appearing.Stop();
    m_onComplete = std::move(onComplete);
    m_cover->Owner().SetActive(true);
    m_cover->SetColour(m_cover->GetColour().WithAlpha(1));
    if (showLogic) showLogic();
    m_appearing = StartRoutine(Appear());
}

engine::Routine HolidayScreenAppearAnimation::Appear()
{
    co_await m_pictures;
    const auto onLoaded = std::exchange(m_onLoaded, nullptr);
    if (!onLoaded || onLoaded())
    {
        co_await engine::Tween::Fade(m_cover, 0, ScreenAppearDuration, engine::Ease::InOutQuad).RealTime();
        m_cover->Owner().SetActive(false);
    }
    if (const ui::Action onComplete = std::exchange(m_onComplete, nullptr)) onComplete();
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayScreenAppearAnimation>;
