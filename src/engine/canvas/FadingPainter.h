#pragma once

#include "engine/Event.h"
#include "engine/canvas/ScreenPainter.h"
#include "engine/draw/Texture.h"

#include <memory>

namespace engine
{

/// Hangs on the host: who is about to show something wholly different wants the picture to fade over to it.
struct PictureFade
{
    bool IsWanted = false;
};

/// Paints a screen that is seen all the time. A new scene isn't painted before its first frame, and fades
/// over from the last picture. That one also stays while new ones are being loaded.
class FadingPainter
{
public:
    explicit FadingPainter(Host& host);

    void Paint(Renderer& renderer);

private:
    void PaintBefore(Renderer& renderer, float opacity);

    Host& m_host;
    ScreenPainter m_painter;
    DrawList m_list;
    std::shared_ptr<Texture> m_before;
    double m_fadeBegin = 0;
    bool m_hasPainted = false;
    std::int64_t m_sceneLoadedIn = -1;
    Subscription m_sceneLoaded;
};

} // namespace engine
