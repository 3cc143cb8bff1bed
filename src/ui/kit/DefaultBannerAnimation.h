#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "ui/kit/IBannerAnimation.h"

namespace ui
{

/// Lets a banner shrink into its place while it fades in, and fades it out. Without a canvas group it simply
/// goes.
class DefaultBannerAnimation final : public IBannerAnimation
{
public:
    /// Without a group of its own, the first one below the banner is taken.
    explicit DefaultBannerAnimation(engine::Object& banner, engine::CanvasGroup* canvasGroup = nullptr);
    /// What it moves may outlive it.
    ~DefaultBannerAnimation() override { m_sequence.Kill(); }

    void Show(bool animated, Action callback) override;
    void Hide(bool animated, Action callback) override;
    /// Fades one view of the banner into another, which is told when it takes the place of the first. Without
    /// a canvas group they simply change.
    void ChangeView(engine::Object& from, engine::Object& to, Action activateTo, Action callback);
    void DoFinalize() override { m_sequence.Complete(); }

private:
    void Begin(Action callback);
    void ShowComplete();
    void HideComplete();
    void Complete();

    engine::ObjectRef<engine::Object> m_banner;
    engine::ObjectRef<engine::CanvasGroup> m_canvasGroup;
    Action m_callback;
    engine::Tween m_sequence;
};

} // namespace ui
