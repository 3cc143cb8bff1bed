#pragma once

#include "platform/Bytes.h"

#include <filesystem>
#include <functional>
#include <memory>

namespace net
{

/// Where the content of an answer goes: into memory, or into a file.
struct DownloadHandler
{
    std::filesystem::path File;
    /// Empty when it went into the file.
    platform::Bytes Data;
    std::uint32_t Crc = 0;
};

/// Makes a new one for each attempt.
using DownloadHandlerProvider = std::function<std::shared_ptr<DownloadHandler>()>;

struct VNetworkDownloadHandlerProviders
{
    static DownloadHandlerProvider BufferHandlerProvider()
    {
        return [] { return std::make_shared<DownloadHandler>(); };
    }
    /// The file is replaced when all of the new one has come, and its folders are made.
    static DownloadHandlerProvider FileHandlerProvider(std::filesystem::path path)
    {
        return [path = std::move(path)] { return std::make_shared<DownloadHandler>(path); };
    }
};

} // namespace net
