#include "localization/CultureNumberFormatter.h"

#include <fmt/format.h>

namespace localization
{

std::string CultureNumberFormatter::FormatNumber(std::int64_t number) const
{
    return Group(fmt::format("{}", number));
}

std::string CultureNumberFormatter::FormatNumber(double number, int decimals) const
{
    const std::string digits = fmt::format("{:.{}f}", number, decimals);
    const std::size_t point = digits.find('.');
    if (point == std::string::npos) return Group(digits);
    return Group(std::string_view(digits).substr(0, point)) + DecimalSeparator() + digits.substr(point + 1);
}

std::string CultureNumberFormatter::SeparatorOr(SeparatorType type, const char* english) const
{
    const std::string separator = m_provider.GetSeparator(type);
    return separator.empty() ? english : separator;
}

std::string CultureNumberFormatter::Group(std::string_view digits) const
{
    constexpr std::size_t GroupSize = 3;
    const std::string separator = SeparatorOr(SeparatorType::NumberGroupSeparator, ",");
    const std::size_t sign = digits.starts_with('-') ? 1 : 0;
    std::string grouped(digits);
    for (std::size_t place = digits.size(); place > sign + GroupSize;)
        grouped.insert(place -= GroupSize, separator);
    return grouped;
}

} // namespace localization
