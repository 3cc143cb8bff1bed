#pragma once

#include <string>
#include <string_view>

namespace persistence
{

bool IsUtf8(std::string_view text);

/// With U+FFFD in place of what is no UTF-8.
std::string RepairUtf8(std::string_view text);

} // namespace persistence
