#pragma once

#include <filesystem>

namespace run
{

/// Where the program keeps its files when nobody says where.
std::filesystem::path UserDataFolder();

/// A folder for one run of the program, gone afterwards.
class TemporaryFolder
{
public:
    TemporaryFolder();
    ~TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path& Path() const { return m_path; }

private:
    std::filesystem::path m_path;
};

} // namespace run
