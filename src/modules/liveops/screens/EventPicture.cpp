#include "modules/liveops/screens/EventPicture.h"

#include "engine/Type.h"
#include "engine/canvas/Image.h"
#include "modules/liveops/LiveOpsController.h"

namespace modules::liveops
{

void EventPicture::OnCreated()
{
    const auto* controller = LiveOpsController::Instance();
    const LiveOpsEvent* event = controller ? controller->CurrentEvent() : nullptr;
    if (!event) return;

    auto& image = *Owner().Find<engine::Image>();
    image.SetSprite(event->Resources().Picture(m_picture));
    image.SetEnabled(bool(image.Sprite())); // or there would be a white box
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::EventPicture>;
