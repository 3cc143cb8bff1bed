#pragma once

#include "engine/TestHost.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"
#include "themes/ThemeManager.h"

namespace themes
{

/// For tests: a host that can remember a theme.
struct ThemesRun
{
    ThemesRun()
    {
        platform::SetFiles(std::make_shared<platform::MemoryFiles>());
        platform::Application::Current().SetDataFolder("/data");
    }

    engine::TestHost Host;
    persistence::PreferencesDataProvider Data;
};

} // namespace themes
