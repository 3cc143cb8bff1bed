/*
 * Builds a set of sounds and playlists from JSON. The reader leaves finding clips to a function
 * from its caller: the game's own files come from the assets, a bundle's from the bundle. What is
 * absent falls back to a default, except "clips", whose absence throws.
 */
#include "sound/SoundEngineSettings.h"

#include "core/bundles/BundleText.h"
#include "engine/Assets.h"

#include <nlohmann/json.hpp>

namespace sound
{

std::shared_ptr<SoundEngineSettings> ReadSoundEngineSettings(std::string_view json,
    const std::function<std::shared_ptr<const engine::AudioClip>(const std::string& name)>& findClip)
{
    const auto readClips = [&](const nlohmann::json& entry)
    {
        // Serves as a pattern: pitch and volume are read once, then copied with each clip in turn.
        AudioClipModel model;
        std::tie(model.MinPitch, model.MaxPitch) = entry.value("pitch", std::pair(1.0f, 1.0f));
        model.VolumeFactor = entry.value("volume", 1.0f);
        std::vector<AudioClipModel> models;
        for (const std::string clip : entry.at("clips"))
        {
            model.AudioClip = findClip(clip);
            models.push_back(model);
        }
        return models;
    };

    const auto file = nlohmann::json::parse(json);
    auto settings = std::make_shared<SoundEngineSettings>();
    // Without an entry the struct's own default, 127, stays.
    settings->Priority = file.value("priority", settings->Priority);
    // Needs a name: `items()` only refers to the object, and a temporary in the loop's head could
    // be gone before the first pass.
    const auto sounds = file.value("sounds", nlohmann::json::object());
    for (const auto& [id, entry] : sounds.items())
        settings->SoundsModels.push_back({id, entry.value("atOnce", 0.0f), readClips(entry)});
    const auto playlists = file.value("playlists", nlohmann::json::object());
    for (const auto& [id, entry] : playlists.items())
        settings->Playlists.push_back({id, entry.value("shuffle", false), readClips(entry)});
    return settings;
}

std::shared_ptr<SoundEngineSettings> LoadGameSounds(std::string_view file)
{
    return ReadSoundEngineSettings(engine::ReadAsset(file), [](const std::string& name)
        { return std::make_shared<engine::AudioClip>(engine::ReadAsset("sounds/" + name + ".ogg")); });
}

std::shared_ptr<SoundEngineSettings> LoadSounds(core::ContentBundle& bundle, std::string_view name)
{
    const auto findClip = [&](const std::string& clip)
    {
        const auto found = bundle.Load<std::shared_ptr<const engine::AudioClip>>(clip);
        // Thrown through the JSON reader, so one missing clip costs the whole set, and the caller
        // gets null.
        if (!found) throw std::runtime_error(fmt::format("There is no sound {}", clip));
        return *found;
    };
    const auto settings = core::ReadBundleText(
        bundle, name, [&](const std::string& json) { return ReadSoundEngineSettings(json, findClip); });
    return settings.value_or(nullptr);
}

} // namespace sound
