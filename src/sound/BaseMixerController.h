#pragma once

#include "engine/audio/AudioSource.h"
#include "sound/SoundModel.h"

#include <functional>
#include <map>

namespace sound
{

/// Plays all sounds and all music, on sources that it uses again and again. A sound counts as playing from
/// its call until it has ended, was stopped or has faded out.
class BaseMixerController final : public engine::Component
{
public:
    /// `repeatTime`: 0 is a loop, anything else plays once. Only a clip that ends by itself calls back.
    void Play(const std::string& soundId, const AudioClipModel& audioClipModel, bool muted,
        AudioCategory audioCategory, float firstPlayDelaySeconds = 0, std::uint32_t repeatTime = 1,
        std::function<void()> onPlaySoundFinished = {}, float fadeInDurationSeconds = 0);

    /// The one that began last.
    void StopLast(const std::string& soundId);
    void StopAll(const std::string& soundId);
    /// Calls back for each of them when its time is over, even when something else has stopped it meanwhile.
    void StopAll(
        const std::string& soundId, float fadeDurationSeconds, const std::function<void()>& callback = {});
    /// Also takes along what another category plays under the same ids.
    void StopAll(AudioCategory audioCategory);
    void StopAllNotFadingOut(const std::string& soundId);

    int GetPlayingSounds(const std::string& soundId) const;
    void SetCategoryMute(AudioCategory audioCategory, bool mute);

private:
    /// One play of a clip. Its waits and fades hold it too, and leave the source alone once it has none.
    struct ExtendedAudioSource
    {
        std::string SoundId;
        sound::AudioCategory AudioCategory;
        engine::AudioSource* AudioSource; ///< null when it was released
        engine::RoutineHandle FadeIn;
        bool IsFadingOut = false;
    };
    using Playing = std::shared_ptr<ExtendedAudioSource>;

    Playing Register(const std::string& soundId, AudioCategory audioCategory);
    void Release(Playing playing);
    std::vector<Playing> PlayingSounds(const std::string& soundId) const;

    engine::Routine WaitSoundPlayed(Playing playing, float delay, std::function<void()> onFinished);
    engine::Routine ChangeVolume(Playing playing, float from, float to, float duration);
    engine::Routine FadeOut(Playing playing, float duration, std::function<void()> callback);

    std::vector<engine::AudioSource*> m_availableAudioSources; ///< the one released last comes first
    std::map<std::string, std::vector<Playing>> m_playingSounds;
};

} // namespace sound
