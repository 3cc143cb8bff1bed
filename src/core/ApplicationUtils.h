#pragma once

#include "platform/Bytes.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace core
{

/// The program's folders, and what it asks of the device as a whole.
class ApplicationUtils
{
public:
    // None of these makes its folder.
    static std::filesystem::path PersistentDirectory();
    /// Beside the persistent one.
    static std::filesystem::path AssetsDirectory();
    static std::filesystem::path SaveDirectory() { return PersistentDirectory() / "save"; }
    static std::filesystem::path OpsSaveDirectory() { return SaveDirectory() / "ops"; }
    static std::filesystem::path GameResources() { return AssetsDirectory() / "resources/game"; }
    static std::filesystem::path OpsResources() { return AssetsDirectory() / "resources/ops"; }

    /// With all that lead there. False, with the reason, when there is no such folder afterwards.
    static bool CreateDirectory(const std::filesystem::path& directory, std::string& error);

    static bool IsInternetConnection();
    /// 1 when the second version is the higher one, -1 when the first is, 0 when they are equal.
    static int CompareVersions(std::string_view first, std::string_view second);
    static void GoToBackground();
    /// The link into another app isn't used.
    static void OpenURL(const std::string& appLink, const std::string& webLink);
    static void Quit();

    /// The sum of all bytes, as a byte; of a text, those of its UTF-32 form.
    static int CalculateChecksum(platform::BytesView data);
    static int CalculateChecksum(std::string_view text);

    // For trying out how failures are reported.
    static void TestNonfatal();
    static void TestAnr();
    static void TestCrash();
};

} // namespace core
