#include "shell/DataFolder.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <memory>
#include <random>

namespace shell
{

std::filesystem::path UserDataFolder()
{
    const std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath("", "vavivodiza"), SDL_free);
    return folder ? folder.get() : std::filesystem::temp_directory_path() / "vavivodiza";
}

TemporaryFolder::TemporaryFolder()
    : m_path(
          std::filesystem::temp_directory_path() / fmt::format("vavivodiza-{:08x}", std::random_device()()))
{
}

TemporaryFolder::~TemporaryFolder()
{
    std::error_code ignored;
    std::filesystem::remove_all(m_path, ignored);
}

} // namespace shell
