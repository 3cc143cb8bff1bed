#include "engine/canvas/TextureCamera.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/canvas/ScreenPainter.h"
#include "engine/draw/Texture.h"

namespace engine
{

void TextureCamera::Render()
{
    m_isDue = true;
    GetHost().MarkPictureChanged();
}

void TextureCamera::SetIsRunning(bool isRunning)
{
    m_isRunning = isRunning;
    GetHost().MarkPictureChanged();
}

void TextureCamera::JoinPainting(PaintWalk& walk)
{
    if (!m_isFilming) walk.HideAll();
}

void TextureCamera::OnCreated()
{
    GetHost().State<TextureCameras>().All.push_back(this);
}

void TextureCamera::OnDestroyed()
{
    std::erase(GetHost().State<TextureCameras>().All, this);
}

template struct Registered<TextureCamera>;

} // namespace engine
