#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"

namespace table
{

/// Lets a button be seen a moment after it was shown: the board comes to rest first. It can be pressed from
/// the beginning.
class LateAppearance
{
public:
    void Show(engine::CanvasGroup& group, std::function<void()> onShown = {})
    {
        Hide(group);
        m_running = engine::Sequence(group).Interval(Delay).Call(
            [&group, onShown = std::move(onShown)]
            {
                group.SetOpacity(1);
                if (onShown) onShown();
            });
    }
    void Hide(engine::CanvasGroup& group)
    {
        m_running.Kill();
        group.SetOpacity(0);
    }

private:
    static constexpr float Delay = 0.62f; // seconds

    engine::Tween m_running;
};

} // namespace table
