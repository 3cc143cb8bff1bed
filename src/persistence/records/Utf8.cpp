/*
 * Checks and repairs UTF-8 with ICU's U8_NEXT, which moves the index on and yields a negative
 * letter for a broken sequence.
 */
#include "persistence/records/Utf8.h"

#include <unicode/utf8.h>

namespace persistence
{

bool IsUtf8(std::string_view text)
{
    for (std::size_t i = 0; i < text.size();)
    {
        UChar32 letter;
        U8_NEXT(text.data(), i, text.size(), letter);
        if (letter < 0) return false;
    }
    return true;
}

std::string RepairUtf8(std::string_view text)
{
    std::string repaired;
    repaired.reserve(text.size());
    for (std::size_t i = 0; i < text.size();)
    {
        const std::size_t start = i;
        UChar32 letter;
        U8_NEXT(text.data(), i, text.size(), letter);
        // Good letters are copied as they are. A lone byte FF between "a" and "b" becomes the
        // three bytes of U+FFFD, so the result can outgrow the reserved size.
        repaired += letter < 0 ? "\uFFFD" : text.substr(start, i - start);
    }
    return repaired;
}

} // namespace persistence
