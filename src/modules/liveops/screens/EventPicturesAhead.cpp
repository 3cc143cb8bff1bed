#include "modules/liveops/screens/EventPicturesAhead.h"

#include "engine/Type.h"
#include "modules/liveops/LiveOpsController.h"

namespace modules::liveops
{

void EventPicturesAhead::OnPointerDown(const engine::Pointer&)
{
    const auto* controller = LiveOpsController::Instance();
    const LiveOpsEvent* event = controller ? controller->CurrentEvent() : nullptr;
    if (event && event->CanShowFullUi()) event->Resources().ResourcePack->LoadPicturesAhead();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::EventPicturesAhead>;
