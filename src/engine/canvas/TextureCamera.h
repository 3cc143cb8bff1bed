#pragma once

#include "engine/Component.h"

#include <memory>
#include <vector>

namespace engine
{

class Texture;

/// What lies below its object is not seen on the screen: it is drawn into a texture of its own, over nothing,
/// as large as asked for. The object's rectangle is what the texture shows.
class TextureCamera final : public Component
{
public:
    const std::shared_ptr<Texture>& Target() const { return m_target; }
    void SetTarget(std::shared_ptr<Texture> target) { m_target = std::move(target); }

    /// Once, when the screen is drawn next.
    void Render();
    /// At each drawing, until it is switched off.
    void SetIsRunning(bool isRunning);

    void JoinPainting(PaintWalk& walk) override;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    friend class ScreenPainter;

    std::shared_ptr<Texture> m_target;
    bool m_isDue = false;
    bool m_isRunning = false;
    bool m_isFilming = false;
    bool m_hasFilmed = false;
};

} // namespace engine
