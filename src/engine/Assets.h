#pragma once

#include <cstddef>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

/// The program's read-only files: what the build made, then what the project holds. Both lie beside the
/// program, unless `VAVIVODIZA_ASSETS` names other folders, parted by ':'.
const std::vector<std::filesystem::path>& AssetFolders();

/// An empty path when there is none.
std::filesystem::path FindAsset(std::string_view name);

/// The whole file; throws when it can't be read.
std::string ReadFile(const std::filesystem::path& path);

/// Throws when there is none or it can't be read.
std::string ReadAsset(std::string_view name);

/// Names of all files below a folder with this ending, sorted, each once.
std::vector<std::string> ListAssets(std::string_view folder, std::string_view ending);

} // namespace engine
