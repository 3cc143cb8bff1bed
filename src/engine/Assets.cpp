#include "engine/Assets.h"

#include <fmt/format.h>

#include <cstdlib>
#include <fstream>
#include <set>
#include <stdexcept>

namespace engine
{

const std::vector<std::filesystem::path>& AssetFolders()
{
    static const auto folders = []
    {
        std::vector<std::filesystem::path> found;
        if (const char* named = std::getenv("VAVIVODIZA_ASSETS"))
        {
            std::string_view rest = named;
            while (!rest.empty())
            {
                const std::size_t end = rest.find(':');
                found.emplace_back(rest.substr(0, end));
                rest = end == rest.npos ? "" : rest.substr(end + 1);
            }
            return found;
        }
        const auto program = std::filesystem::read_symlink("/proc/self/exe");
        const auto build = program.parent_path().parent_path();
        return std::vector{build / "assets", build.parent_path() / "assets"};
    }();
    return folders;
}

std::filesystem::path FindAsset(std::string_view name)
{
    for (const auto& folder : AssetFolders())
        if (auto path = folder / name; std::filesystem::is_regular_file(path)) return path;
    return {};
}

std::string ReadFile(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    std::string content;
    std::error_code isUnknown; // as for a pipe
    const std::uintmax_t known = std::filesystem::file_size(path, isUnknown);
    for (std::size_t block = isUnknown || known == 0 ? 1 << 16 : known + 1; file; block *= 2)
    {
        const std::size_t size = content.size();
        content.resize(size + block);
        file.read(content.data() + size, std::streamsize(block));
        content.resize(size + std::size_t(file.gcount()));
    }
    if (!file.eof()) throw std::runtime_error(fmt::format("{} can't be read", path.string()));
    return content;
}

std::string ReadAsset(std::string_view name)
{
    const auto path = FindAsset(name);
    if (path.empty()) throw std::runtime_error(fmt::format("There is no asset {}", name));
    return ReadFile(path);
}

std::vector<std::string> ListAssets(std::string_view folder, std::string_view ending)
{
    std::set<std::string> names;
    for (const auto& root : AssetFolders())
    {
        std::error_code error;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder, error))
            if (entry.is_regular_file() && entry.path().string().ends_with(ending))
                names.insert(entry.path().lexically_relative(root).string());
    }
    return {names.begin(), names.end()};
}

} // namespace engine
