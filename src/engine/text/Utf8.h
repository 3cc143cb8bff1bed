#pragma once

#include <string>
#include <string_view>

namespace engine
{

bool IsUtf8(std::string_view text);
/// Code points; what is no UTF-8 becomes U+FFFD.
std::u32string FromUtf8(std::string_view text);
std::string ToUtf8(std::u32string_view letters);
void AppendUtf8(std::string& text, char32_t letter);
/// UTF-16 for ICU with one unit for each letter, so that its places are ours: letters beyond U+FFFF become
/// U+FFFC.
std::u16string OneUnitEach(std::u32string_view letters);

} // namespace engine
