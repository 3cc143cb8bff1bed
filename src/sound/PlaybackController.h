#pragma once

#include "engine/Event.h"
#include "sound/SoundEngineSettings.h"
#include "sound/SoundType.h"

namespace sound
{

/// A sound or playlist by its name.
struct SoundId
{
    SoundId(std::string text) : Text(std::move(text)) {}
    SoundId(const char* text) : Text(text) {}
    SoundId(SoundType type) : Text(ToStringWithoutMemoryAllocation(type)) {}

    std::string Text;
};

/// The entry to all sounds: everybody plays, stops and mutes here. An id that no set defines plays nothing.
class PlaybackController
{
public:
    /// `repeatTime`: 0 is a loop until it is stopped, anything else plays once. Only a sound that ends by
    /// itself calls back; one that already plays as often as it may is dropped.
    static void PlaySound(SoundId id, float firstPlayDelaySeconds = 0, std::uint32_t repeatTime = 1,
        std::function<void()> onPlaySoundFinished = {});
    static void StopLastSound(SoundId id);
    static void StopAllSounds(SoundId id);
    /// Music plays on.
    static void StopAllSounds();
    static int GetPlayingSounds(SoundId id);

    static void PlayPlaylist(SoundId id);
    static void StopCurrentMusicPlaylist();

    /// What already plays is not touched. Adding a set twice is adding it once.
    static void AddSettings(std::shared_ptr<const SoundEngineSettings> settings);
    static void RemoveSettings(const std::shared_ptr<const SoundEngineSettings>& settings);

    /// Muted sounds play on unheard, as long as there is any reason.
    static void AddSoundMuteReason(const std::string& reason);
    static void RemoveSoundMuteReason(const std::string& reason);
    static bool SoundMute();
    static engine::EventSource<bool>& OnSoundMuteChanged();

    static void AddMusicMuteReason(const std::string& reason);
    static void RemoveMusicMuteReason(const std::string& reason);
    static bool MusicMute();
    static engine::EventSource<bool>& OnMusicMuteChanged();
};

} // namespace sound
