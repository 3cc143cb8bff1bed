#pragma once

#include <string_view>

namespace net
{

/// Whether a path from outside stays below the folder that it is joined to: no empty, "." or ".." part, no
/// backslash, no "/" at its beginning.
bool IsSafePath(std::string_view path);

} // namespace net
