#pragma once

#include <cstdint>
#include <string_view>

namespace net
{

/// The published lookup2 hash over the UTF-16 units of a text, beginning with 0. Names in packages are stored
/// as it, and it makes lasting numbers of texts elsewhere, too.
struct HashValue
{
    static std::uint32_t Hash(std::string_view name);
    static void Mix(std::uint32_t& a, std::uint32_t& b, std::uint32_t& c);
};

} // namespace net
