/*
 * Computes CRC-32 sums of memory and of files. A file is fed block by block into one running
 * value, so it need not be held whole. The waiting and the queued form share one helper.
 */
#include "persistence/crypto/CrcCalculator.h"

#include "platform/WorkQueues.h"

#include <zlib.h>

namespace persistence
{

namespace
{

std::optional<std::uint32_t> CrcOfFile(const platform::IFiles& files, const CrcCalculator::Path& file)
{
    std::uint32_t crc = 0;
    const auto error = files.ReadBlocks(file,
        [&](platform::BytesView block) { crc = std::uint32_t(crc32_z(crc, block.data(), block.size())); });
    return error ? std::nullopt : std::optional(crc);
}

} // namespace

std::uint32_t CrcCalculator::GetCrc(platform::BytesView data)
{
    return std::uint32_t(crc32_z(0, data.data(), data.size()));
}

std::optional<std::uint32_t> CrcCalculator::GetCrc(const Path& file)
{
    return CrcOfFile(*platform::CurrentFiles(), file);
}

std::future<std::optional<std::uint32_t>> CrcCalculator::GetCrcAsync(const Path& file)
{
    // Shared, since the task may still need the promise after this function has returned.
    const auto promise = std::make_shared<std::promise<std::optional<std::uint32_t>>>();
    // The current files are taken here, when the task is queued, and not when it runs.
    platform::WorkQueues::Current().Run(file,
        [promise, file, files = platform::CurrentFiles()]() -> platform::WorkQueues::Result
        {
            promise->set_value(CrcOfFile(*files, file));
            return {};
        });
    return promise->get_future();
}

} // namespace persistence
