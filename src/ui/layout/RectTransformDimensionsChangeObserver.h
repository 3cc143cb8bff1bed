#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Math.h"

namespace ui
{

/// Tells when its object has become wider or higher, or the other way.
class RectTransformDimensionsChangeObserver final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("CheckWidth", &RectTransformDimensionsChangeObserver::m_checkWidth);
        type("CheckHeight", &RectTransformDimensionsChangeObserver::m_checkHeight);
    }

    engine::Event<RectTransformDimensionsChangeObserver, float> WidthChanged;
    engine::Event<RectTransformDimensionsChangeObserver, float> HeightChanged;

    void OnSizeChanged() override;

private:
    bool m_checkWidth = false;
    bool m_checkHeight = false;
    engine::Vector2 m_previous;
};

} // namespace ui
