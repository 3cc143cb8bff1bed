#pragma once

#include "platform/files/IFiles.h"

#include <future>
#include <optional>

namespace persistence
{

/// The CRC-32 of zlib.
class CrcCalculator
{
public:
    using Path = platform::IFiles::Path;

    static std::uint32_t GetCrc(platform::BytesView data);
    /// None when the file can't be read. The caller waits as long as that takes.
    static std::optional<std::uint32_t> GetCrc(const Path& file);
    /// The same beside the main thread.
    static std::future<std::optional<std::uint32_t>> GetCrcAsync(const Path& file);
};

class CrcValidator
{
public:
    /// False for a file that can't be read, too.
    static bool IsFileValid(const CrcCalculator::Path& file, std::uint32_t validCrc)
    {
        return CrcCalculator::GetCrc(file) == validCrc;
    }
};

} // namespace persistence
