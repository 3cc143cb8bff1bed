#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Image.h"

namespace modules::liveops
{

/// A finger comes to a stamp and chooses it, over and over.
class LiveOpsTutorialPostcardStep1 final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Hand", &LiveOpsTutorialPostcardStep1::m_hand);
        type("Cell", &LiveOpsTutorialPostcardStep1::m_cell);
        type("Path", &LiveOpsTutorialPostcardStep1::m_path);
    }

protected:
    void OnEnabled() override { ShowAnimation(); }
    void OnDisabled() override { m_animation.Kill(); }

private:
    void ShowAnimation();

    engine::ObjectRef<engine::Image> m_hand; ///< its pivot is the finger's tip
    engine::ObjectRef<engine::Image> m_cell; ///< the stamp in its chosen colour
    std::vector<engine::Vector2> m_path;     ///< of the tip, from the picture's upper left corner
    engine::Tween m_animation;
};

} // namespace modules::liveops
