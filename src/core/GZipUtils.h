#pragma once

#include "persistence/Outcome.h"
#include "platform/Bytes.h"

namespace core
{

/// Whole arrays of bytes as gzip, in memory. Safe from any thread.
class GZipUtils
{
public:
    /// A small packed file can hold nearly endless zeros; nothing that the game unpacks comes near this.
    static constexpr std::size_t MaxUnpackedSize = 64 << 20;

    static platform::Bytes Compress(platform::BytesView data);
    /// Nothing comes from nothing; what is damaged, cut or too large is a failure.
    static persistence::Outcome DecompressFile(platform::BytesView data, platform::Bytes& result);
    static persistence::Outcome DecompressWeb(platform::BytesView data, platform::Bytes& result)
    {
        return DecompressFile(data, result);
    }
};

} // namespace core
