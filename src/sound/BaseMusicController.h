#pragma once

#include "sound/BaseMixerController.h"

namespace sound
{

enum class SwitchPlaylistsTransitionType : std::int32_t
{
    Instant = 0,
    Crossfade = 1,
    FadeInFadeOut = 2, ///< the next one begins when the last one has faded out
};

/// Plays one playlist at a time, clip after clip, endlessly.
class BaseMusicController
{
public:
    BaseMusicController(BaseMixerController& mixer, bool mute) : m_baseMixerController(mixer), m_mute(mute) {}

    /// While a playlist is fading out no second fade begins: of all that is asked for meanwhile, the latest
    /// playlist is the one that plays afterwards.
    void PlayPlaylist(std::shared_ptr<const MusicPlaylist> musicPlaylist,
        SwitchPlaylistsTransitionType switchPlaylistsTransitionType = SwitchPlaylistsTransitionType::Instant,
        float fadeInDurationSeconds = 0, float fadeOutDurationSeconds = 0);
    /// A playlist that waits for the end of a fade still begins.
    void StopCurrentMusicPlaylist();
    void UpdateMute(bool mute);

private:
    void SetCurrentMusicPlaylist(std::shared_ptr<const MusicPlaylist> musicPlaylist, float fadeIn);
    void FadeOutCurrentMusicPlaylist(float duration);
    void RunPendingSwitch();
    engine::Routine PlayMusicPlaylist(std::shared_ptr<const MusicPlaylist> musicPlaylist, float fadeIn);

    BaseMixerController& m_baseMixerController;
    bool m_mute;
    std::shared_ptr<const MusicPlaylist> m_currentMusicPlaylist;
    engine::RoutineHandle m_currentRoutine;
    /// The switch that waits for the end of a fade-out.
    std::function<void()> m_currentMusicFadedOutCallback;
    int m_fadeOuts = 0;
    int m_runningFadeOut = 0; ///< its number, or 0
};

} // namespace sound
