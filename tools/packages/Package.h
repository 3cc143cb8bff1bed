#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace packages
{

/// A folder of `assets/packages` with its pictures drawn.
struct Package
{
    /// That of the folder.
    std::string Name;
    /// Their content by their paths in the package.
    std::map<std::string, std::string> Files;
    /// This package's own, for what takes long to make.
    std::filesystem::path Cache;

    /// Draws its SVGs two pixels a unit, or as `values.json` says under "pictures" and "pixelsPerUnit". The
    /// cache is this package's own. Throws with the file.
    static Package Read(const std::filesystem::path& folder, const std::filesystem::path& cache);

    /// A text of the program's own making: throws when it isn't there.
    const std::string& File(const std::string& path) const;

    bool IsQpx() const;
    /// As the game reads it.
    std::string Pack() const;
};

} // namespace packages
