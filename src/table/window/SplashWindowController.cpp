/*
 * Plays the emblem's entrance once, when the view is created. The root grows from 0.8 to full size
 * while the parts fade in alongside, then a pause follows and AnimationFinished is raised. With
 * the animation switched off, OnCreated leaves at once and raises nothing.
 */
#include "table/window/SplashWindowController.h"

#include "engine/Sequence.h"
#include "engine/Type.h"

namespace table
{

namespace
{

constexpr float SmallEmblemScale = 0.8f;

} // namespace

void SplashWindowView::OnCreated()
{
    if (!m_playsAnimation) return;

    m_scaleRoot->Place().SetScale(SmallEmblemScale);
    const engine::Sequence sequence(*this);
    sequence.Append(engine::Tween::Scale(m_scaleRoot, 1, m_seconds, engine::Ease::OutBack));
    for (const auto& part : m_parts)
    {
        part->SetColour(part->GetColour().WithAlpha(0));
        sequence.Join(engine::Tween::Fade(
            engine::ObjectRef<engine::ITinted>(part), 1, m_seconds, engine::Ease::OutCubic));
    }
    sequence.Interval(m_secondsAfter).Call([this] { AnimationFinished.Raise(); });
}

} // namespace table

template struct engine::Registered<table::SplashWindowView>;
