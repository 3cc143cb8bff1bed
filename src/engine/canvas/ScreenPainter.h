#pragma once

#include "engine/canvas/PaintOrder.h"
#include "engine/draw/DrawList.h"

#include <unordered_map>

namespace engine
{

class Host;
class Renderer;
class TextureCamera;

/// Those of the host, which are drawn before the screen.
struct TextureCameras
{
    std::vector<TextureCamera*> All;
};

/// Turns the trees of objects into what the renderer draws.
class ScreenPainter
{
public:
    explicit ScreenPainter(Host& host) : m_host(host) {}

    /// All that is seen, onto the renderer's picture.
    void Paint(Renderer& renderer);
    /// Looks at what is seen. False while pictures of it are still being loaded, which painting would wait
    /// for.
    bool Look(Renderer& renderer);
    /// What it has seen last.
    void PaintSeen(Renderer& renderer) const;

private:
    enum class Unloaded
    {
        WaitedFor,
        PutOff,
    };
    /// False when a film was put off, since pictures of it are still being loaded.
    bool PaintCameras(Renderer& renderer, Unloaded pictures);
    void List(const std::vector<Object*>& roots);
    void ListAll();
    void Add(const PaintOrder::Item& item);

    Host& m_host;
    PaintOrder m_order;
    DrawList m_list;
    std::vector<MaskId> m_masks;
};

} // namespace engine
