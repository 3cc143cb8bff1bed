/*
 * Paints the screen and, after a scene change, lays the previous picture over it with falling
 * opacity. Loading a scene sets the wish for a fade in the host's PictureFade, which other code
 * may set too. Paint takes up that wish once there is something new to show. Until a fade is over,
 * each Paint asks for another.
 */
#include "engine/canvas/FadingPainter.h"

#include "engine/Host.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shapes.h"

namespace engine
{

namespace
{

constexpr double PictureFadeDuration = 0.3; // seconds

} // namespace

FadingPainter::FadingPainter(Host& host) : m_host(host), m_painter(host)
{
    m_sceneLoaded = host.Scenes().Loaded.Subscribe(
        [this](const std::string&, SceneMode)
        {
            m_host.State<PictureFade>().IsWanted = true;
            m_sceneLoadedIn = m_host.GameTime().Frame();
        });
}

void FadingPainter::Paint(Renderer& renderer)
{
    const bool isInFirstFrame = m_sceneLoadedIn == m_host.GameTime().Frame();
    // Leaves before the wish is taken, so it is still there at the next try; nothing is drawn, and
    // the last picture stays.
    if (isInFirstFrame || !m_painter.Look(renderer)) return m_host.MarkPictureChanged();

    const double now = m_host.GameTime().RealNow();
    const bool isWanted = std::exchange(m_host.State<PictureFade>().IsWanted, false);
    // The exchange stands first so that it happens on every call; the very first picture has none
    // before it to fade from.
    if (std::exchange(m_hasPainted, true) && isWanted)
    {
        // Must come before PaintSeen, which paints over the picture to be kept.
        m_before = renderer.TakePicture();
        m_fadeBegin = now;
    }
    m_painter.PaintSeen(renderer);
    if (!m_before) return;

    // After 0.15 of the 0.3 seconds the share is 0.5, and the old picture is drawn at half
    // opacity.
    const double share = (now - m_fadeBegin) / PictureFadeDuration;
    // A screen that was turned or has another size has nothing to do with the picture before.
    if (share >= 1 || m_before->Size() != renderer.Size()) return m_before.reset();

    PaintBefore(renderer, float(1 - share));
    m_host.MarkPictureChanged();
}

void FadingPainter::PaintBefore(Renderer& renderer, float opacity)
{
    Quads quads;
    AddPicture(quads, Matrix(), {0, 0, renderer.Size().X, renderer.Size().Y}, Sprite(m_before),
        Colour32(Colour().WithAlpha(opacity)));
    m_list.Clear();
    m_list.AddQuads(quads, {.Page = m_before.get()});
    renderer.Draw(m_list, Matrix());
}

} // namespace engine
