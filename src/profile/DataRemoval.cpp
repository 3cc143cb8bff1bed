#include "profile/DataRemoval.h"

#include "core/ApplicationUtils.h"
#include "engine/Log.h"
#include "platform/Application.h"
#include "platform/Preferences.h"
#include "platform/WorkQueues.h"
#include "platform/files/IFiles.h"

#include <fmt/format.h>

namespace profile
{

namespace
{

std::filesystem::path RemovalMark()
{
    return platform::Application::Current().DataFolder() / "removal_asked_for";
}

bool CheckRemoval(const std::error_code& error, std::string_view what)
{
    if (error) engine::LogError(fmt::format("Removing the player's data: {}: {}", what, error.message()));
    return !error;
}

/// What can't be deleted is emptied, so that no later start finds the player in it. False when even that
/// fails.
bool DeleteFiles(platform::IFiles& files, const std::filesystem::path& folder)
{
    bool isGone = true;
    for (const std::string& name : files.List(folder))
        isGone &= CheckRemoval(files.Remove(folder / name), name) ||
                  CheckRemoval(files.Write(folder / name, {}), "emptying it");
    return isGone;
}

bool DeleteFolder(platform::IFiles& files, const std::filesystem::path& folder)
{
    bool isGone = DeleteFiles(files, folder);
    for (const std::string& name : files.ListFolders(folder))
        isGone &= DeleteFolder(files, folder / name);
    files.RemoveFolder(folder);
    return isGone;
}

bool DeleteAllStored()
{
    platform::Preferences::Current().DeleteAll();
    platform::Preferences::Current().Save();
    const auto files = platform::CurrentFiles();
    bool isGone = DeleteFiles(*files, core::ApplicationUtils::PersistentDirectory());
    isGone &= DeleteFolder(*files, core::ApplicationUtils::SaveDirectory());
    isGone &= DeleteFolder(*files, core::ApplicationUtils::OpsResources());
    return isGone;
}

} // namespace

void RemoveStoredData()
{
    const auto mark = [files = platform::CurrentFiles()]
    { return platform::ReplaceFile(*files, RemovalMark(), platform::Bytes{1}); };
    const bool isMarked = !mark();
    platform::WorkQueues::Current().WaitForAll();
    DeleteAllStored();
    if (!isMarked) CheckRemoval(mark(), "the mark"); // a full disk has room by now
}

void FinishRemoval()
{
    const auto files = platform::CurrentFiles();
    platform::Bytes attempts; // one byte each
    if (files->Read(RemovalMark(), attempts)) return;

    // Where it fails for good, it mustn't take all that is stored from now on, at each start.
    constexpr std::size_t MostAttempts = 3;
    const bool isOver = DeleteAllStored() || attempts.size() >= MostAttempts;
    attempts.push_back(1);
    CheckRemoval(
        isOver ? files->Remove(RemovalMark()) : platform::ReplaceFile(*files, RemovalMark(), attempts),
        "the mark");
}

} // namespace profile
