#include "sound/SoundEngineSettings.h"

#include "engine/Assets.h"

#include <nlohmann/json.hpp>

namespace sound
{

std::shared_ptr<SoundEngineSettings> ReadSoundEngineSettings(
    std::string_view json, const std::function<std::string(const std::string& clip)>& readClip)
{
    const auto readClips = [&](const nlohmann::json& entry)
    {
        AudioClipModel model;
        std::tie(model.MinPitch, model.MaxPitch) = entry.value("pitch", std::pair(1.0f, 1.0f));
        model.VolumeFactor = entry.value("volume", 1.0f);
        std::vector<AudioClipModel> models;
        for (const std::string clip : entry.at("clips"))
        {
            model.AudioClip = std::make_shared<engine::AudioClip>(readClip(clip));
            models.push_back(model);
        }
        return models;
    };

    const auto file = nlohmann::json::parse(json);
    auto settings = std::make_shared<SoundEngineSettings>();
    settings->Priority = file.value("priority", settings->Priority);
    const auto sounds = file.value("sounds", nlohmann::json::object());
    for (const auto& [id, entry] : sounds.items())
        settings->SoundsModels.push_back({id, entry.value("atOnce", 0.0f), readClips(entry)});
    const auto playlists = file.value("playlists", nlohmann::json::object());
    for (const auto& [id, entry] : playlists.items())
        settings->Playlists.push_back({id, entry.value("shuffle", false), readClips(entry)});
    return settings;
}

std::shared_ptr<SoundEngineSettings> LoadGameSounds()
{
    return ReadSoundEngineSettings(engine::ReadAsset("settings/sounds.json"),
        [](const std::string& clip) { return engine::ReadAsset("sounds/" + clip + ".ogg"); });
}

} // namespace sound
