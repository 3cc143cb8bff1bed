#include "net/requests/HeaderValidator.h"

#include "engine/EnumNames.h"
#include "engine/Log.h"

#include <fmt/format.h>

#include <algorithm>

namespace net
{

namespace
{

bool IsHeaderKeySymbol(char symbol)
{
    const bool isLetterOrDigit = (symbol >= '0' && symbol <= '9') || (symbol >= 'A' && symbol <= 'Z') ||
                                 (symbol >= 'a' && symbol <= 'z');
    return isLetterOrDigit || std::string_view("!#$%&'*+-.^_`|~").find(symbol) != std::string_view::npos;
}

bool IsHeaderValueSymbol(char symbol)
{
    const bool isForbidden = std::string_view("\"()\\").find(symbol) != std::string_view::npos;
    return symbol >= ' ' && symbol <= '~' && !isForbidden;
}

} // namespace

HeaderErrorType HeaderValidator::ValidateHeaderKeyValue(
    std::string_view key, const std::optional<std::string>& value)
{
    const HeaderErrorType error = ValidateHeaderKey(key);
    return error == HeaderErrorType::None ? ValidateHeaderValue(value) : error;
}

HeaderErrorType HeaderValidator::ValidateHeaderKey(std::string_view key)
{
    if (key.find_first_not_of(" \t\r\n\v\f") == key.npos) return HeaderErrorType::EmptyKey;
    return std::ranges::all_of(key, IsHeaderKeySymbol) ? HeaderErrorType::None
                                                       : HeaderErrorType::IncorrectSymbolsKey;
}

HeaderErrorType HeaderValidator::ValidateHeaderValue(const std::optional<std::string>& value)
{
    if (!value) return HeaderErrorType::NullValue;
    return std::ranges::all_of(*value, IsHeaderValueSymbol) ? HeaderErrorType::None
                                                            : HeaderErrorType::IncorrectSymbolsValue;
}

std::optional<RequestHeaders> HeaderValidator::ValidateHeadersWithAnalytics(
    const RequestHeaders& headers, std::string_view url, OnError onError)
{
    RequestHeaders valid;
    for (const auto& [key, value] : headers)
    {
        const HeaderErrorType error = ValidateHeaderKeyValue(key, value);
        if (error == HeaderErrorType::None)
        {
            valid[key] = value;
            continue;
        }
        engine::LogError(
            fmt::format("Invalid header. key: '{}', error: {}, url: '{}'", key, engine::NameOf(error), url));
        if (onError == OnError::Abort) return {};
    }
    return valid;
}

} // namespace net
