#pragma once

#include <fmt/format.h>

#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string_view>

namespace tools
{

/// Replaces a file once all of it is written, so that a tool cut short leaves no half of one. Throws when it
/// can't.
inline void WriteFile(const std::filesystem::path& path, std::string_view content)
{
    const std::filesystem::path unfinished = path.string() + ".part";
    std::ofstream file(unfinished, std::ios::binary);
    file << content;
    file.close();
    if (!file) throw std::runtime_error(fmt::format("{} can't be written", path.string()));
    std::filesystem::rename(unfinished, path);
}

template <class Byte>
void WriteFile(const std::filesystem::path& path, const std::vector<Byte>& bytes)
{
    WriteFile(path, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

} // namespace tools
