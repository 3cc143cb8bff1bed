#include "engine/Assets.h"
#include "engine/Template.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"
#include "run/HeadlessGame.h"
#include "run/Script.h"
#include "run/WindowedGame.h"
#include "themes/ThemeManager.h"

#include <fmt/format.h>

namespace
{

int CheckTemplates()
{
    engine::RealClock clock;
    engine::Host host(clock);
    platform::SetFiles(std::make_shared<platform::MemoryFiles>());
    platform::Application::Current().SetDataFolder("/");
    persistence::PreferencesDataProvider preferences;
    const themes::ThemeManager themes(preferences, themes::LoadThemes()); // it knows the names of colours
    const auto faults = engine::CheckTemplates();
    for (const std::string& fault : faults)
        fmt::print(stderr, "assets/{}\n", fault);
    return faults.empty() ? 0 : 1;
}

int PlayHeadless(const shell::Options& options)
{
    std::string script;
    try
    {
        script = engine::ReadFile(options.Script);
    }
    catch (const std::runtime_error& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return run::PlayScript(options.Script.string(), script, options) ? 0 : 1;
}

} // namespace

int main(int count, const char* const* words)
{
    shell::Options options;
    try
    {
        options = shell::Options::From({words + 1, words + count});
    }
    catch (const std::invalid_argument& error)
    {
        fmt::print(stderr, "{}\n{}", error.what(), shell::Options::Help());
        return 2;
    }
    if (options.AsksForHelp)
    {
        fmt::print("{}", shell::Options::Help());
        return 0;
    }
    if (options.ChecksTemplates) return CheckTemplates();
    if (options.IsHeadless) return PlayHeadless(options);
    run::PlayInWindow(options);
    return 0;
}
