#pragma once

#include "net/RequestHeaders.h"

#include <string_view>

namespace net
{

enum class HeaderErrorType
{
    None = 0,
    NullValue = 2,
    EmptyKey = 3,
    IncorrectSymbolsKey = 4,
    IncorrectSymbolsValue = 5,
};

/// Stricter than HTTP itself: some servers of the maker refuse the rest.
struct HeaderValidator
{
    static HeaderErrorType ValidateHeaderKeyValue(
        std::string_view key, const std::optional<std::string>& value);
    static HeaderErrorType ValidateHeaderKey(std::string_view key);
    static HeaderErrorType ValidateHeaderValue(const std::optional<std::string>& value);

    enum class OnError
    {
        Abort,
        DropHeader,
    };
    /// The headers that may be sent; none when one is refused and that is a reason to abort. Refused ones are
    /// logged without their values, which may be private.
    static std::optional<RequestHeaders> ValidateHeadersWithAnalytics(
        const RequestHeaders& headers, std::string_view url, OnError onError);
};

} // namespace net
