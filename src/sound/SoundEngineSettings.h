#pragma once

#include "sound/SoundModel.h"

#include <functional>
#include <string_view>

namespace sound
{

/// A set of sounds and playlists that somebody brings along.
struct SoundEngineSettings
{
    std::vector<SoundModel> SoundsModels;
    std::vector<MusicPlaylist> Playlists;
    std::uint8_t Priority = 127; ///< a higher one overrides the same ids of a lower one
};

/// From a file such as `assets/settings/sounds.json`. `readClip` gives the bytes that a clip's name stands
/// for. What it throws, and what is wrong with the text, reaches the caller.
std::shared_ptr<SoundEngineSettings> ReadSoundEngineSettings(
    std::string_view json, const std::function<std::string(const std::string& clip)>& readClip);

/// The game's own sounds.
std::shared_ptr<SoundEngineSettings> LoadGameSounds();

} // namespace sound
