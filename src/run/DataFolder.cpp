#include "run/DataFolder.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <memory>
#include <random>
#include <unistd.h>

namespace run
{

std::filesystem::path UserDataFolder()
{
    const std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath("", "vavivodiza"), SDL_free);
    return folder ? folder.get() : std::filesystem::temp_directory_path() / "vavivodiza";
}

namespace
{

/// In memory where that is possible: a run on virtual time waits for all it writes, and disks are slow.
std::filesystem::path FolderForTemporaryFiles()
{
    constexpr const char* InMemory = "/dev/shm";
    return access(InMemory, W_OK) == 0 ? InMemory : std::filesystem::temp_directory_path();
}

} // namespace

TemporaryFolder::TemporaryFolder()
    : m_path(FolderForTemporaryFiles() / fmt::format("vavivodiza-{:08x}", std::random_device()()))
{
}

TemporaryFolder::~TemporaryFolder()
{
    std::error_code ignored;
    std::filesystem::remove_all(m_path, ignored);
}

} // namespace run
