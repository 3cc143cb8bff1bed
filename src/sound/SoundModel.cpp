/*
 * Picks a pitch by chance, or `MinPitch` when the range is empty or reversed.
 */
#include "sound/SoundModel.h"

#include "engine/Host.h"

namespace sound
{

float AudioClipModel::GetRandomPitchBetweenMinAndMax() const
{
    return MinPitch < MaxPitch ? engine::Host::Current().ShowChance().Range(MinPitch, MaxPitch) : MinPitch;
}

} // namespace sound
