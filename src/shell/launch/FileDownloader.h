#pragma once

#include <filesystem>
#include <functional>
#include <string>

/// Fetches a file from the web, once.
namespace shell::FileDownloader
{

/// `onComplete` hears whether the file is there. One that is there already is not asked for again; one that
/// didn't come whole is never there.
void Download(
    const std::string& from, const std::filesystem::path& to, std::function<void(bool)> onComplete = {});

} // namespace shell::FileDownloader
