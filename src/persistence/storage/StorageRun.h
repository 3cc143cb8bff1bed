#pragma once

#include "engine/TestHost.h"
#include "native_bridge/TestConfig.h"
#include "persistence/storage/LocalStorage.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

#include <fmt/ranges.h>

namespace persistence
{

/// For tests: one run of a program that stores records on a disk in memory.
struct StorageRun
{
    struct TestSpace final : native_bridge::IFreeSpace
    {
        std::int64_t GetAvailableDiskMemoryBytes() override { return FreeBytes; }

        std::int64_t FreeBytes = 1'024'000;
    };

    explicit StorageRun(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>(),
        int backupsToKeep = 2)
        : Files(Use(std::move(files))), Storage({backupsToKeep}, Space, Config)
    {
    }

    /// Everything that was asked for is done and reported.
    void Settle()
    {
        platform::WorkQueues::Current().WaitForAll();
        Host.Running.Queue().Drain();
    }
    /// What was reported since, each from its source or reason on.
    std::vector<std::string> TakeReports()
    {
        Settle();
        std::vector<std::string> reports = Host.TakeTexts();
        for (std::string& report : reports)
            report.erase(0, report.find("1.1.0") + 7);
        return reports;
    }

    engine::TestHost Host;
    std::shared_ptr<platform::MemoryFiles> Files;
    TestSpace Space;
    native_bridge::TestConfig Config;
    LocalStorage Storage;

private:
    static std::shared_ptr<platform::MemoryFiles> Use(std::shared_ptr<platform::MemoryFiles> files)
    {
        platform::SetFiles(files);
        platform::Application::Current().SetDataFolder("/data");
        return files;
    }
};

} // namespace persistence
