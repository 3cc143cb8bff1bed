/*
 * Shows a share as the filled part of a ring, with a dot turned to where the filling ends.
 */
#include "ui/controls/ProgressRing.h"

#include "engine/Type.h"
#include "engine/canvas/Image.h"

namespace ui
{

void ProgressRing::SetProgress(float progress)
{
    constexpr float AlmostFull = 0.975f, Nothing = 0.0001f;
    // 0.98 is drawn as 0.975, which leaves a gap; from 0.9999 on the value passes unchanged.
    const float shown = progress < 1 - Nothing ? std::min(progress, AlmostFull) : progress;
    m_bar->SetFillAmount(shown);
    m_endDot->Place().SetRotation(-360 * shown);
    for (const auto& dot : {m_startDot, m_endDot})
        dot->SetActive(shown > Nothing);
}

} // namespace ui

template struct engine::Registered<ui::ProgressRing>;
