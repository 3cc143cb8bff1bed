#include "platform/Application.h"

#include "engine/Host.h"

#include <fmt/format.h>

#include <cctype>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

extern char** environ;

namespace platform
{

Application& Application::Current()
{
    return engine::Host::Current().State<Application>();
}

const std::filesystem::path& Application::DataFolder() const
{
    if (m_dataFolder.empty()) throw std::logic_error("No data folder is set");
    return m_dataFolder;
}

void Application::Restart()
{
    m_isRestarting = true;
    engine::Host::Current().Quit();
}

void Application::OpenLink(const std::string& link)
{
    engine::LogInfo(fmt::format("Open link {}", link));
    const bool isOption = link.empty() || !std::isalpha(static_cast<unsigned char>(link.front()));
    if (isOption || engine::Host::Current().WorldClock().IsVirtual()) return;

    // The link is one argument of its own: no shell ever reads it.
    std::string program = "xdg-open", argument = link;
    char* const words[] = {program.data(), argument.data(), nullptr};
    pid_t child = 0;
    if (const int error = posix_spawnp(&child, words[0], nullptr, nullptr, words, environ))
        return engine::LogWarning(fmt::format("Links can't be opened: {}", std::strerror(error)));
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();
}

} // namespace platform
