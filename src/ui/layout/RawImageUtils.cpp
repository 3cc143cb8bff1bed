#include "ui/layout/RawImageUtils.h"

#include "engine/Type.h"
#include "engine/draw/Texture.h"

namespace ui
{

bool RawImageUtils::Initialize()
{
    constexpr int LeastSize = 4;

    if (!m_rawImage || !m_targetCamera) return false;

    const engine::Vector2 size = m_rawImage->Place().Size() * m_textureScaleFactor;
    const int width = int(size.X), height = int(size.Y);
    if (width < LeastSize || height < LeastSize) return false;

    const auto& target = m_targetCamera->Target();
    if (!target || target->Width() != width || target->Height() != height)
        m_targetCamera->SetTarget(engine::Texture::MakeTarget(width, height));
    m_rawImage->SetTexture(m_targetCamera->Target());
    return true;
}

void RawImageUtils::StartRender()
{
    if (!Initialize()) return;

    m_rawImage->Owner().SetActive(true);
    m_targetCamera->Owner().SetActive(true);
    m_targetCamera->SetIsRunning(true);
}

void RawImageUtils::StopRender()
{
    if (m_targetCamera) m_targetCamera->SetIsRunning(false);
    if (m_targetCamera) m_targetCamera->Owner().SetActive(false);
    if (m_rawImage) m_rawImage->Owner().SetActive(false);
}

void RawImageUtils::RenderOneFrame()
{
    StartRender();
    StopRoutines();
    StartRoutine(StopAfterThisFrame());
}

void RawImageUtils::RenderForSeconds(float seconds, bool isRealtime)
{
    StartRender();
    StopRoutines();
    StartRoutine(StopAfter(seconds, isRealtime));
}

engine::Routine RawImageUtils::StopAfter(float seconds, bool isRealtime)
{
    co_await (isRealtime ? engine::RealSeconds(seconds) : engine::Seconds(seconds));
    StopRender();
}

engine::Routine RawImageUtils::StopAfterThisFrame()
{
    co_await engine::EndOfFrame();
    StopRender();
}

} // namespace ui

template struct engine::Registered<ui::RawImageUtils>;
