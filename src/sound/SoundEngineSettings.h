#pragma once

#include "sound/SoundModel.h"

#include <functional>
#include <string_view>

namespace core
{
class ContentBundle;
}

namespace sound
{

/// A set of sounds and playlists that somebody brings along.
struct SoundEngineSettings
{
    std::vector<SoundModel> SoundsModels;
    std::vector<MusicPlaylist> Playlists;
    std::uint8_t Priority = 127; ///< a higher one overrides the same ids of a lower one
};

/// From a file such as `assets/settings/sounds.json`. `findClip` gives the clip that a name stands for. What
/// it throws, and what is wrong with the text, reaches the caller.
std::shared_ptr<SoundEngineSettings> ReadSoundEngineSettings(std::string_view json,
    const std::function<std::shared_ptr<const engine::AudioClip>(const std::string& name)>& findClip);

/// The game's own sounds, or those of another file of `assets`.
std::shared_ptr<SoundEngineSettings> LoadGameSounds(std::string_view file = "settings/sounds.json");
/// A text of this form in a bundle, with the bundle's clips. Null when it is missing or damaged.
std::shared_ptr<SoundEngineSettings> LoadSounds(core::ContentBundle& bundle, std::string_view name);

} // namespace sound
