#pragma once

#include "engine/Component.h"
#include "engine/Math.h"

namespace ui
{

/// Gives the canvas scaler of its object the reference size for the kind of device and how it is held.
class CanvasScalerUtil final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("DefaultPhoneReferenceResolution", &CanvasScalerUtil::m_phone);
        type("DefaultPhoneLandscapeReferenceResolution", &CanvasScalerUtil::m_phoneLandscape);
        type("DefaultTabletReferenceResolution", &CanvasScalerUtil::m_tablet);
        type("DefaultTabletLandscapeReferenceResolution", &CanvasScalerUtil::m_tabletLandscape);
    }

    void ApplyReferenceResolution() { ApplyDefaultReferenceResolution(); }
    void ApplyDefaultReferenceResolution();

protected:
    void OnCreated() override { ApplyDefaultReferenceResolution(); }

private:
    engine::Vector2 m_phone{375, 667};
    engine::Vector2 m_phoneLandscape{667, 375};
    engine::Vector2 m_tablet{768, 1024};
    engine::Vector2 m_tabletLandscape{1024, 768};
};

} // namespace ui
