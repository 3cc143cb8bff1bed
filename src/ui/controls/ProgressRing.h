#pragma once

#include "engine/Component.h"
#include "engine/ObjectRef.h"

namespace engine
{
class Image;
}

namespace ui
{

/// A ring that fills up, with round ends.
class ProgressRing final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Bar", &ProgressRing::m_bar);
        type("StartDot", &ProgressRing::m_startDot);
        type("EndDot", &ProgressRing::m_endDot);
    }

    /// From 0 to 1, and only 1 closes it.
    void SetProgress(float progress);

private:
    engine::ObjectRef<engine::Image> m_bar; ///< filled clockwise from the top
    /// Each turns about the ring's middle.
    engine::ObjectRef<engine::Object> m_startDot;
    engine::ObjectRef<engine::Object> m_endDot;
};

} // namespace ui
