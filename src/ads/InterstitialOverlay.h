#pragma once

#include "engine/Event.h"
#include "engine/Tween.h"
#include "engine/canvas/Image.h"

namespace ads
{

/// Calms the screen before an advertisement opens, and takes all touches until it is gone.
class InterstitialOverlay final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Image", &InterstitialOverlay::m_image); }

    engine::Event<InterstitialOverlay> OnAfterHide;

    /// From the beginning of its coming to the end of its going.
    bool IsShowing() const { return m_isShowing; }
    void PlayShow(std::function<void()> onComplete);
    void PlayHide();

protected:
    void OnCreated() override;

private:
    engine::ObjectRef<engine::Image> m_image;
    bool m_isShowing = false;
    engine::Tween m_running;
};

} // namespace ads
