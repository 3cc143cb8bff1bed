#pragma once

#include "platform/Bytes.h"

#include <optional>
#include <string>
#include <string_view>

namespace persistence
{

std::string ToBase64(platform::BytesView data);
/// None for a text that is no Base64.
std::optional<platform::Bytes> FromBase64(std::string_view text);

} // namespace persistence
