#include "modules/liveops/screens/LiveOpsDeviceDependedRectTransform.h"

#include "engine/Type.h"

namespace modules::liveops
{

void LiveOpsDeviceDependedRectTransform::OnRotate(bool isLandscape)
{
    if (!m_portrait) m_portrait = {Place().AnchoredPosition(), Place().SizeDelta()};
    Place().SetAnchoredPosition(isLandscape ? m_landscapePosition : m_portrait->Position);
    Place().SetSizeDelta(isLandscape ? m_landscapeSize : m_portrait->Size);
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsDeviceDependedRectTransform>;
