#include "modules/liveops/screens/postcards/PostcardStageCounter.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "modules/liveops/LiveOpsLocalization.h"

namespace modules::liveops
{

void PostcardStageCounter::Activate(int solved, int total)
{
    Owner().SetActive(true);
    m_text->SetText(
        localization::FillText(LiveOpsLocalization::GetTranslation(LiveOpsLKeys::liveops_postcard_progress),
            {std::to_string(solved), std::to_string(total)}));
}

void PostcardStageCounter::Fade(bool isShown, bool isAnimated)
{
    constexpr double Duration = 0.33;

    const float opacity = isShown ? 1.f : 0.f;
    m_fade.Kill();
    if (isAnimated)
        m_fade =
            engine::Tween::Fade(engine::ObjectRef<engine::IOpacity>(*m_group), opacity, Duration).RealTime();
    else
        m_group->SetOpacity(opacity);
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::PostcardStageCounter>;
