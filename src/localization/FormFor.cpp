#include "localization/FormFor.h"

namespace localization
{

std::string_view FormFor(std::int64_t amount, std::string_view text)
{
    const std::size_t first = text.find('|'), last = text.rfind('|');
    if (first == text.npos) return text;
    if (amount == 1) return text.substr(0, first);

    const bool isFew = amount % 100 >= 3 && amount % 100 <= 10;
    if (isFew && first != last) return text.substr(first + 1, last - first - 1);
    return text.substr(last + 1);
}

} // namespace localization
