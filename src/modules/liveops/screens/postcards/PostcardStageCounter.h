#pragma once

#include "engine/Tween.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace modules::liveops
{

/// How many of a postcard's stamps have gone.
class PostcardStageCounter final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Group", &PostcardStageCounter::m_group);
        type("Text", &PostcardStageCounter::m_text);
    }

    void Activate(int solved, int total);
    void Hide() { Owner().SetActive(false); }
    void Fade(bool isShown, bool isAnimated);

private:
    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Text> m_text;
    engine::Tween m_fade;
};

} // namespace modules::liveops
