#pragma once

#include <filesystem>
#include <set>
#include <string>

namespace tools
{

/// Of the files in a folder only the wanted ones stay, by their names.
inline void RemoveOthers(const std::filesystem::path& folder, const std::set<std::string>& wanted)
{
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (!wanted.contains(entry.path().filename().string())) std::filesystem::remove(entry.path());
}

} // namespace tools
