#pragma once

#include "persistence/Outcome.h"
#include "platform/Bytes.h"

namespace core
{

/// Whole arrays of bytes as gzip, in memory. Safe from any thread.
class GZipUtils
{
public:
    static platform::Bytes Compress(platform::BytesView data);
    /// Nothing comes from nothing; damaged or cut data is a failure.
    static persistence::Outcome DecompressFile(platform::BytesView data, platform::Bytes& result);
    static persistence::Outcome DecompressWeb(platform::BytesView data, platform::Bytes& result)
    {
        return DecompressFile(data, result);
    }
};

} // namespace core
