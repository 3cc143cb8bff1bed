#pragma once

#include "engine/canvas/Image.h"
#include "modules/liveops/screens/map/MapElementWithBackground.h"

namespace modules::liveops
{

/// The ground on which the climb begins: two hills.
class MapBottomObject final : public MapElementWithBackground
{
public:
    static void Describe(auto& type)
    {
        MapElementWithBackground::Describe(type);
        type("Back", &MapBottomObject::m_imageTop);
        type("Front", &MapBottomObject::m_imageBottom);
    }

    /// Where a picture lies behind the whole map.
    void HideHills()
    {
        m_imageTop->Owner().SetActive(false);
        m_imageBottom->Owner().SetActive(false);
    }
    void SetColours(engine::Colour top, engine::Colour bottom)
    {
        m_imageTop->SetColour(top);
        m_imageBottom->SetColour(bottom);
    }

private:
    engine::ObjectRef<engine::Image> m_imageTop;
    engine::ObjectRef<engine::Image> m_imageBottom;
};

} // namespace modules::liveops
