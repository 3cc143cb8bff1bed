#include "engine/text/Signs.h"

#include <unicode/ubrk.h>

#include <algorithm>
#include <memory>
#include <string>

namespace engine
{

std::vector<std::size_t> SignStarts(std::u32string_view letters)
{
    static const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> breaks = []
    {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<UBreakIterator, decltype(&ubrk_close)>(
            ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error), ubrk_close);
    }();
    std::u16string units;
    std::vector<std::size_t> unitOf;
    for (const char32_t letter : letters)
    {
        unitOf.push_back(units.size());
        if (U_IS_BMP(letter))
            units.push_back(char16_t(letter));
        else
            units.append({char16_t(U16_LEAD(letter)), char16_t(U16_TRAIL(letter))});
    }
    std::vector<std::size_t> starts;
    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(breaks.get(), units.data(), int(units.size()), &error);
    for (int unit = ubrk_first(breaks.get()); unit != UBRK_DONE && unit < int(units.size());
         unit = ubrk_next(breaks.get()))
        starts.push_back(std::size_t(std::ranges::lower_bound(unitOf, std::size_t(unit)) - unitOf.begin()));
    starts.push_back(letters.size());
    return starts;
}

} // namespace engine
