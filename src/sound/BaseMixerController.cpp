/*
 * Plays clips on pooled audio sources and keeps a shared record of each play under its sound id.
 * Register pairs a record with a source, and Release takes the source away again and drops the
 * record from the list. Routines that wait or fade hold the record, not the source, and look after
 * each wait whether it still has one. That is how a source can serve a new sound while an old
 * routine is still running.
 */
#include "sound/BaseMixerController.h"

#include "engine/Host.h"

#include <algorithm>

namespace sound
{

void BaseMixerController::Play(const std::string& soundId, const AudioClipModel& audioClipModel, bool muted,
    AudioCategory audioCategory, float firstPlayDelaySeconds, std::uint32_t repeatTime,
    std::function<void()> onPlaySoundFinished, float fadeInDurationSeconds)
{
    const Playing playing = Register(soundId, audioCategory);
    const float volume = audioClipModel.VolumeFactor;
    engine::AudioSource& source = *playing->AudioSource;
    source.SetClip(audioClipModel.AudioClip);
    source.SetLooping(repeatTime == 0);
    source.SetPitch(audioClipModel.GetRandomPitchBetweenMinAndMax());
    // A fade-in starts silent, or the clip could be heard at full volume before the first step.
    source.SetVolume(fadeInDurationSeconds > 0 ? 0 : volume);
    source.SetMuted(muted);
    source.Play(firstPlayDelaySeconds);

    // A loop doesn't end by itself, so nothing waits for it and its callback is dropped.
    if (repeatTime != 0)
        StartRoutine(WaitSoundPlayed(playing, firstPlayDelaySeconds, std::move(onPlaySoundFinished)));
    if (fadeInDurationSeconds > 0)
        playing->FadeIn = StartRoutine(ChangeVolume(playing, 0, volume, fadeInDurationSeconds));
}

BaseMixerController::Playing BaseMixerController::Register(
    const std::string& soundId, AudioCategory audioCategory)
{
    // A source is added only when none is free, so their number grows to the most sounds ever
    // played at once.
    if (m_availableAudioSources.empty())
        m_availableAudioSources.push_back(&Owner().Add<engine::AudioSource>());
    auto playing = std::make_shared<ExtendedAudioSource>(
        ExtendedAudioSource{soundId, audioCategory, m_availableAudioSources.back()});
    m_availableAudioSources.pop_back();
    m_playingSounds[soundId].push_back(playing);
    return playing;
}

// Takes its own share of the record, which therefore outlives its removal from the list. A second
// call finds no source and does nothing, so a stop and a fade may both end the same play.
void BaseMixerController::Release(Playing playing)
{
    if (!playing->AudioSource) return;

    playing->FadeIn.Stop();
    playing->AudioSource->Stop();
    playing->AudioSource->SetClip(nullptr);
    m_availableAudioSources.push_back(std::exchange(playing->AudioSource, nullptr));
    // The id keeps its entry even when its list is empty, so loops over the map stay valid.
    std::erase(m_playingSounds[playing->SoundId], playing);
}

engine::Routine BaseMixerController::WaitSoundPlayed(
    Playing playing, float delay, std::function<void()> onFinished)
{
    if (delay > 0) co_await engine::RealSeconds(delay);
    co_await engine::Until([playing] { return !playing->AudioSource || !playing->AudioSource->IsPlaying(); });
    // Something else has stopped the sound, and then onFinished isn't called.
    if (!playing->AudioSource) co_return;

    // Released first, so that the callback finds the source free and the sound no longer counted.
    Release(playing);
    if (onFinished) onFinished();
}

// From 0.4 to 0 in 1 s the volume is 0.2 at 0.5 s. A duration of 0 sets the target at once,
// without waiting for a frame. After a release the time still runs on, which keeps the callback of
// FadeOut punctual.
engine::Routine BaseMixerController::ChangeVolume(Playing playing, float from, float to, float duration)
{
    for (float time = 0; time < duration;)
    {
        if (playing->AudioSource) playing->AudioSource->SetVolume(engine::Lerp(from, to, time / duration));
        time += GetHost().GameTime().Delta();
        co_await engine::NextFrame();
    }
    if (playing->AudioSource) playing->AudioSource->SetVolume(to);
}

engine::Routine BaseMixerController::FadeOut(Playing playing, float duration, std::function<void()> callback)
{
    // Two fades would otherwise set the volume in turn. The new one starts from the level reached
    // so far, so there is no jump.
    playing->FadeIn.Stop();
    const float volume = playing->AudioSource ? playing->AudioSource->Volume() : 0;
    co_await ChangeVolume(playing, volume, 0, duration);
    Release(playing);
    if (callback) callback();
}

void BaseMixerController::StopLast(const std::string& soundId)
{
    const auto playing = PlayingSounds(soundId);
    if (!playing.empty()) Release(playing.back());
}

void BaseMixerController::StopAll(const std::string& soundId)
{
    // Goes through a copy, because Release erases from the stored list.
    for (const Playing& playing : PlayingSounds(soundId))
        Release(playing);
}

void BaseMixerController::StopAll(
    const std::string& soundId, float fadeDurationSeconds, const std::function<void()>& callback)
{
    const auto all = PlayingSounds(soundId); // a callback may start others
    // All are marked before any fade starts: one of no duration calls back at once, and a
    // StopAllNotFadingOut in that callback must spare the rest.
    for (const Playing& playing : all)
        playing->IsFadingOut = true;
    for (const Playing& playing : all)
        StartRoutine(FadeOut(playing, fadeDurationSeconds, callback));
}

void BaseMixerController::StopAllNotFadingOut(const std::string& soundId)
{
    for (const Playing& playing : PlayingSounds(soundId))
        if (!playing->IsFadingOut) Release(playing);
}

void BaseMixerController::StopAll(AudioCategory audioCategory)
{
    for (const auto& [soundId, all] : m_playingSounds)
    {
        const auto isMeant = [&](const Playing& playing) { return playing->AudioCategory == audioCategory; };
        if (std::ranges::any_of(all, isMeant)) StopAll(soundId);
    }
}

int BaseMixerController::GetPlayingSounds(const std::string& soundId) const
{
    return int(PlayingSounds(soundId).size());
}

void BaseMixerController::SetCategoryMute(AudioCategory audioCategory, bool mute)
{
    // The source needs no null check, as a released record has already left its list. Sounds begun
    // later follow the muted argument of Play instead.
    for (const auto& [soundId, all] : m_playingSounds)
        for (const Playing& playing : all)
            if (playing->AudioCategory == audioCategory) playing->AudioSource->SetMuted(mute);
}

std::vector<BaseMixerController::Playing> BaseMixerController::PlayingSounds(const std::string& soundId) const
{
    // A lookup with find adds no entry for an unknown id.
    const auto found = m_playingSounds.find(soundId);
    return found == m_playingSounds.end() ? std::vector<Playing>() : found->second;
}

} // namespace sound
