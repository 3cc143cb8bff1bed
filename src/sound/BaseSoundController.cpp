/*
 * Starts a sound effect, with a clip picked by chance, if its limit leaves room. The mute state is
 * kept here and goes with each new sound, so one begun while muted is muted too.
 */
#include "sound/BaseSoundController.h"

#include "engine/Host.h"

namespace sound
{

void BaseSoundController::PlaySound(const SoundModel& soundModel, float firstPlayDelaySeconds,
    std::uint32_t repeatTime, std::function<void()> onPlaySoundFinished)
{
    // Counted as a float because the limit is one: 2.5 lets a third sound in while 2 play and
    // refuses a fourth at 3.
    const auto playing = float(m_baseMixerController.GetPlayingSounds(soundModel.Id));
    const bool isAllowed = soundModel.MaxCountSameTime == 0 || soundModel.MaxCountSameTime > playing;
    const auto& clips = soundModel.AudioClipModels;
    if (!isAllowed || clips.empty()) return;

    const AudioClipModel& clip = clips[engine::Host::Current().ShowChance().Index(clips.size())];
    m_baseMixerController.Play(soundModel.Id, clip, m_mute, AudioCategory::Sound, firstPlayDelaySeconds,
        repeatTime, std::move(onPlaySoundFinished));
}

void BaseSoundController::UpdateMute(bool mute)
{
    m_mute = mute;
    m_baseMixerController.SetCategoryMute(AudioCategory::Sound, mute);
}

} // namespace sound
