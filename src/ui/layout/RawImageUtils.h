#pragma once

#include "engine/canvas/RawImage.h"
#include "engine/canvas/TextureCamera.h"

namespace ui
{

/// Shows on a flat image what a camera sees, for a while.
class RawImageUtils final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("RawImage", &RawImageUtils::m_rawImage);
        type("TargetCamera", &RawImageUtils::m_targetCamera);
        type("TextureScaleFactor", &RawImageUtils::m_textureScaleFactor);
    }

    void StartRender();
    void StopRender();
    /// The picture stays on the texture.
    void RenderOneFrame();
    /// A new call begins to count anew.
    void RenderForSeconds(float seconds, bool isRealtime);

private:
    /// False when the image is too small to show anything.
    bool Initialize();
    engine::Routine StopAfter(float seconds, bool isRealtime);
    engine::Routine StopAfterThisFrame();

    engine::ObjectRef<engine::RawImage> m_rawImage;
    engine::ObjectRef<engine::TextureCamera> m_targetCamera;
    float m_textureScaleFactor = 1;
};

} // namespace ui
