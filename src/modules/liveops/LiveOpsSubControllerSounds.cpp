#include "modules/liveops/LiveOpsSubControllerSounds.h"

#include "sound/PlaybackController.h"

namespace modules::liveops
{

LiveOpsSubControllerSounds::LiveOpsSubControllerSounds()
    : m_sounds(sound::LoadGameSounds("settings/liveops_sounds.json"))
{
    sound::PlaybackController::AddSettings(m_sounds);
}

LiveOpsSubControllerSounds::~LiveOpsSubControllerSounds()
{
    sound::PlaybackController::RemoveSettings(m_sounds);
}

void LiveOpsSubControllerSounds::PlaySound(SoundPlacement placement) const
{
    constexpr const char* Names[] = {"lo_click", "lo_trophy", "lo_win"};
    sound::PlaybackController::PlaySound(Names[std::size_t(placement)]);
}

} // namespace modules::liveops
