/*
 * Switches between playlists and keeps one routine that plays the clips of the current one in
 * turn. A switch may happen at once, overlap with the old music, or be stored until the fade-out
 * calls back. Each fade-out has a number, and only the callback that carries the running number
 * may start the stored switch. Whoever stops the music must stop the routine too, as it waits for
 * a signal that a stopped clip doesn't raise.
 */
#include "sound/BaseMusicController.h"

#include "engine/Signal.h"
#include "sound/PlaylistPlayback.h"

namespace sound
{

void BaseMusicController::PlayPlaylist(std::shared_ptr<const MusicPlaylist> musicPlaylist,
    SwitchPlaylistsTransitionType switchPlaylistsTransitionType, float fadeInDurationSeconds,
    float fadeOutDurationSeconds)
{
    // Whatever was waiting for a fade gives way to the newer request.
    m_currentMusicFadedOutCallback = {};
    switch (switchPlaylistsTransitionType)
    {
    case SwitchPlaylistsTransitionType::Instant:
        // The old fade still calls back when its time is over; with 0 here its number no longer
        // matches.
        m_runningFadeOut = 0;
        StopCurrentMusicPlaylist();
        SetCurrentMusicPlaylist(std::move(musicPlaylist), 0);
        break;
    case SwitchPlaylistsTransitionType::Crossfade:
        FadeOutCurrentMusicPlaylist(fadeOutDurationSeconds);
        SetCurrentMusicPlaylist(std::move(musicPlaylist), fadeInDurationSeconds);
        break;
    // The switch is stored before the fade is asked for, since with nothing playing it runs within
    // that call.
    case SwitchPlaylistsTransitionType::FadeInFadeOut:
        m_currentMusicFadedOutCallback = [this, next = std::move(musicPlaylist), fadeInDurationSeconds]
        { SetCurrentMusicPlaylist(next, fadeInDurationSeconds); };
        FadeOutCurrentMusicPlaylist(fadeOutDurationSeconds);
        break;
    }
}

void BaseMusicController::FadeOutCurrentMusicPlaylist(float duration)
{
    // The running fade will pick up whatever switch is stored when it ends.
    if (m_runningFadeOut != 0) return;

    m_currentRoutine.Stop(); // or its next clip would begin in the middle of the fade
    // With no sound to fade the mixer would never call back, so the switch runs right away.
    if (!m_currentMusicPlaylist || m_baseMixerController.GetPlayingSounds(m_currentMusicPlaylist->Id) == 0)
    {
        RunPendingSwitch();
        return;
    }
    // Set before StopAll, which may call back at once when the duration is 0.
    m_runningFadeOut = ++m_fadeOuts;
    m_baseMixerController.StopAll(m_currentMusicPlaylist->Id, duration,
        [this, fadeOut = m_runningFadeOut]
        {
            // The mixer calls once for each sound; the first call resets the number, so later ones
            // end here.
            if (fadeOut != m_runningFadeOut) return;
            m_runningFadeOut = 0;
            RunPendingSwitch();
        });
}

void BaseMusicController::RunPendingSwitch()
{
    // Emptied before the call, so a switch runs only once.
    if (const auto next = std::exchange(m_currentMusicFadedOutCallback, {})) next();
}

void BaseMusicController::SetCurrentMusicPlaylist(
    std::shared_ptr<const MusicPlaylist> musicPlaylist, float fadeIn)
{
    m_currentRoutine.Stop();
    // Sounds that are fading out are spared, which is what lets a crossfade overlap.
    if (m_currentMusicPlaylist) m_baseMixerController.StopAllNotFadingOut(m_currentMusicPlaylist->Id);
    m_currentMusicPlaylist = std::move(musicPlaylist);
    m_currentRoutine = m_baseMixerController.StartRoutine(PlayMusicPlaylist(m_currentMusicPlaylist, fadeIn));
}

void BaseMusicController::StopCurrentMusicPlaylist()
{
    m_currentRoutine.Stop();
    if (m_currentMusicPlaylist) m_baseMixerController.StopAll(m_currentMusicPlaylist->Id);
    m_currentMusicPlaylist = nullptr;
}

void BaseMusicController::UpdateMute(bool mute)
{
    // Kept for the clips to come; the mixer changes only those playing now.
    m_mute = mute;
    m_baseMixerController.SetCategoryMute(AudioCategory::Music, mute);
}

// Holds the playlist itself, so the reference to its clips stays valid across the waits. The
// playlist must not be null.
engine::Routine BaseMusicController::PlayMusicPlaylist(
    std::shared_ptr<const MusicPlaylist> musicPlaylist, float fadeIn)
{
    const auto& clips = musicPlaylist->AudioClipModels;
    if (clips.empty()) co_return;

    std::unique_ptr<IPlaylistPlayback> order = std::make_unique<DefaultPlaylistPlayback>(clips);
    if (musicPlaylist->ShuffleClips) order = std::make_unique<ShufflePlaylistPlayback>(clips);
    while (true)
    {
        // A fresh signal for every clip, so the end of an earlier one can't count for this one.
        const engine::Signal ended;
        m_baseMixerController.Play(
            musicPlaylist->Id, order->Next(), m_mute, AudioCategory::Music, 0, 1, ended.Raiser(), fadeIn);
        co_await ended;
    }
}

} // namespace sound
