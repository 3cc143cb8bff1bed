#include "engine/text/Utf8.h"

#include <unicode/utf8.h>

namespace engine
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

std::u32string FromUtf8(std::string_view text)
{
    std::u32string letters;
    letters.reserve(text.size());
    for (std::size_t i = 0; i < text.size();)
    {
        UChar32 letter;
        U8_NEXT_OR_FFFD(text.data(), i, text.size(), letter);
        letters.push_back(char32_t(letter));
    }
    return letters;
}

std::string ToUtf8(std::u32string_view letters)
{
    std::string text;
    text.reserve(letters.size());
    for (const char32_t letter : letters)
        AppendUtf8(text, letter);
    return text;
}

void AppendUtf8(std::string& text, char32_t letter)
{
    char bytes[4];
    int count = 0;
    U8_APPEND_UNSAFE(bytes, count, letter);
    text.append(bytes, std::size_t(count));
}

std::u16string OneUnitEach(std::u32string_view letters)
{
    std::u16string units;
    units.reserve(letters.size());
    for (const char32_t letter : letters)
        units.push_back(letter > 0xFFFF ? u'\uFFFC' : char16_t(letter));
    return units;
}

} // namespace engine
