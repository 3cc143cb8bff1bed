#pragma once

#include <cstdint>
#include <string>

namespace net
{

/// Sent by their names.
enum class TRVSExceptionReason
{
    no_data = 0,
    invalid_value = 1,
    parse_error = 2,
    no_file = 3,
    read_exception = 4,
    write_exception = 5,
};

/// Reports what went wrong with downloaded bundles.
struct TRVSAnalytics
{
    static void SendGameHandledException(
        TRVSExceptionReason reason, const std::string& object, const std::string& message);
    /// The host is the one that served it.
    static void SendCrcFailed(const std::string& relativePath, std::uint32_t expectedCrc,
        std::uint32_t calculatedCrc, const std::string& host);
};

} // namespace net
