#include "ui/windows/CanvasScalerUtil.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"
#include "engine/canvas/CanvasScaler.h"

namespace ui
{

void CanvasScalerUtil::ApplyDefaultReferenceResolution()
{
    auto* scaler = Owner().Find<engine::CanvasScaler>();
    if (!scaler) return;

    const bool isLandscape = core::ScreenUtils::IsLandscape();
    if (core::ScreenUtils::IsTablet())
        scaler->SetReferenceSize(isLandscape ? m_tabletLandscape : m_tablet);
    else
        scaler->SetReferenceSize(isLandscape ? m_phoneLandscape : m_phone);
}

} // namespace ui

template struct engine::Registered<ui::CanvasScalerUtil>;
