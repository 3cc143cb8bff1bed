/*
 * Adds speed times real seconds to the object's rotation in every frame.
 */
#include "ui/controls/ImageRotate.h"

#include "engine/Host.h"
#include "engine/Type.h"

namespace ui
{

void ImageRotate::OnFrame()
{
    Place().SetRotation(Place().Rotation() + m_speed * GetHost().GameTime().RealDelta());
}

} // namespace ui

template struct engine::Registered<ui::ImageRotate>;
