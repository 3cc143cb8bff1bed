#pragma once

#include <string_view>

namespace persistence
{

/// An absent record was met while writing.
void LogNullRef(std::string_view typeName);
/// A container could not be written or read.
void LogException(std::string_view error);

} // namespace persistence
