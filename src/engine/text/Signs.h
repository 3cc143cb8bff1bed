#pragma once

#include <string_view>
#include <vector>

namespace engine
{

/// Where each sign that people see as one begins, and the end: an "e" with its accent or a family of emoji is
/// one sign, though several letters. There is always the end.
std::vector<std::size_t> SignStarts(std::u32string_view letters);

} // namespace engine
