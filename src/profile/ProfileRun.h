#pragma once

#include "native_bridge/TestConfig.h"
#include "persistence/providers/FileBinaryDataProvider.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "persistence/storage/StorageRun.h"
#include "profile/DataRemoval.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"
#include "profile/TutorialSettings.h"
#include "profile/UserProfileManager.h"

#include <nlohmann/json.hpp>

namespace profile
{

using native_bridge::TestConfig;

/// For tests: one run of a program with a profile, on a disk in memory.
struct ProfileRun
{
    explicit ProfileRun(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>(),
        nlohmann::json config = nullptr)
        : Run(std::move(files)), Config(std::move(config))
    {
        FinishRemoval();
        Params.Initialize();
        Profile.Initialize();
    }

    /// The reasons of what was reported, in order.
    std::vector<std::string> TakeReasons()
    {
        Run.Settle();
        std::vector<std::string> reasons;
        for (const std::string& text : Run.Host.TakeTexts())
            if (const auto at = text.find("\"reason\":\""); at != text.npos)
                reasons.push_back(text.substr(at + 10, text.find('"', at + 10) - at - 10));
        return reasons;
    }

    persistence::StorageRun Run;
    TestConfig Config;
    persistence::PreferencesDataProvider Values;
    persistence::FileBinaryDataProvider Binary{persistence::FileDataType::GameSave, std::string(ProductName)};
    ExtendedParams Params{Config};
    UserProfileManager Profile{Values, Binary, Params, Run.Storage};
};

} // namespace profile
