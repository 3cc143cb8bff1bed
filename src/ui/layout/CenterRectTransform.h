#pragma once

#include "engine/Component.h"

namespace ui
{

/// Stays in the middle between two borders of its parent, wherever they go.
class CenterRectTransform final : public engine::Component, public engine::ILateFrame
{
public:
    static void Describe(auto& type)
    {
        type("TopBorder", &CenterRectTransform::m_topBorder);
        type("BottomBorder", &CenterRectTransform::m_bottomBorder);
    }

    void OnLateFrame() override;

private:
    engine::ObjectRef<engine::Object> m_topBorder;
    engine::ObjectRef<engine::Object> m_bottomBorder;
};

} // namespace ui
