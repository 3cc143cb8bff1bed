#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace core
{

/// A text in a settings record that names a read-only file twice: by its path, and behind a comma by an
/// identifier.
class StreamingAssetPathAttribute
{
public:
    static std::optional<std::string_view> GetPath(std::string_view value)
    {
        const auto comma = value.find(Delimiter);
        if (comma == value.npos || comma == 0) return {};
        return value.substr(0, comma);
    }
    static std::optional<std::string_view> GetGuid(std::string_view value)
    {
        const auto comma = value.find(Delimiter);
        if (comma == value.npos || comma + 1 == value.size()) return {};
        return value.substr(comma + 1);
    }
    static std::string ValueFromPathAndGuid(std::string_view path, std::string_view guid)
    {
        return std::string(path) + Delimiter + std::string(guid);
    }

private:
    static constexpr char Delimiter = ',';
};

} // namespace core
