#include "bindings/awards/AwardsAdapters.h"

#include "sound/PlaybackController.h"

namespace bindings
{

void AwardsAdapterSounds::SoundRequest(modules::awards::AwardsSoundPlacements placement)
{
    if (placement == modules::awards::AwardsSoundPlacements::click)
        sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
}

} // namespace bindings
