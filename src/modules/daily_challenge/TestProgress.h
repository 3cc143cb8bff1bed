#pragma once

#include "engine/TestHost.h"
#include "modules/daily_challenge/DailyChallengeDataController.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

namespace modules::daily_challenge
{

struct TestFiles
{
    TestFiles()
    {
        platform::SetFiles(std::make_shared<platform::MemoryFiles>());
        platform::Application::Current().SetDataFolder("/data");
    }
};

/// A new player on 1 March 2026, a Sunday.
struct TestProgress
{
    static engine::DateTime Day(int year, int month, int day)
    {
        return *engine::DateTime::From({year, month, day});
    }

    engine::TestHost Test;
    TestFiles Files;
    persistence::PreferencesDataProvider Provider;
    DailyChallengeDataController Data{{}, Provider};
};

} // namespace modules::daily_challenge
