#pragma once

#include "engine/Screen.h"

#include <cstdint>
#include <filesystem>
#include <map>
#include <optional>
#include <span>
#include <string>

namespace shell
{

/// What the command line says.
struct Options
{
    engine::Device Device = engine::Device::Phone();
    bool IsLandscape = false;
    /// The device's own when empty.
    std::string Language;
    std::string Theme;
    std::filesystem::path Data;
    std::optional<std::uint64_t> Seed;
    bool ShowsAds = false;
    bool LogsNative = false;
    bool IsOffline = false;
    bool SkipsLessons = false;
    std::string Services;
    /// Values of the remote configuration: JSON, or else a text.
    std::map<std::string, std::string> Config;

    /// Where to begin; the program's first scene when empty.
    std::string Scene;
    bool IsHeadless = false;
    std::filesystem::path Script;
    bool ChecksTemplates = false;
    bool AsksForHelp = false;

    /// Throws with a text for the player when the words are off.
    static Options From(std::span<const char* const> words);
    static std::string Help();
};

} // namespace shell
