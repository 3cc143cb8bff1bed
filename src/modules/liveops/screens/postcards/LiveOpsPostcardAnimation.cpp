#include "modules/liveops/screens/postcards/LiveOpsPostcardAnimation.h"

#include "engine/Type.h"

namespace modules::liveops
{

void LiveOpsPostcardAnimationMock::StartAnimation()
{
    if (m_fade.IsActive()) return;
    m_fade =
        engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(*m_postcard), 0, 0.5, engine::Ease::InOutBack)
            .Loops(engine::Tween::Endless)
            .RealTime();
}

void LiveOpsPostcardAnimationMock::StopAnimation()
{
    if (!m_fade.IsActive()) return;
    m_fade.Kill();
    m_postcard->SetColour(m_postcard->GetColour().WithAlpha(1));
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsPostcardAnimationMock>;
