#include "localization/CultureNumberFormatter.h"

#include <fmt/format.h>
#include <unicode/decimfmt.h>
#include <unicode/numberformatter.h>

#include <charconv>

namespace localization
{

namespace
{

/// What a pattern of one letter and a number stands for; any other is a picture already.
std::string NumberPicture(std::string_view pattern)
{
    if (pattern.empty() || !std::isalpha(static_cast<unsigned char>(pattern[0]))) return std::string(pattern);

    constexpr unsigned MostDigits = 99;
    const char letter = char(std::toupper(static_cast<unsigned char>(pattern[0])));
    unsigned digits = letter == 'E' ? 6 : letter == 'D' ? 1 : 2; // where the pattern doesn't say
    const char* const end = pattern.data() + pattern.size();
    const auto read = std::from_chars(pattern.data() + 1, end, digits);
    const std::string zeros(std::min(digits, MostDigits), '0');
    const std::string decimals = zeros.empty() ? "" : "." + zeros;
    if (pattern.size() == 1 || (read.ptr == end && read.ec == std::errc())) switch (letter)
        {
        case 'G':
            if (pattern.size() > 1) break;
            return "0.###############";
        case 'N':
            return "#,##0" + decimals;
        case 'F':
            return "0" + decimals;
        case 'P':
            return "#,##0" + decimals + "%";
        case 'E':
            return "0" + decimals + "E+000";
        case 'D':
            return zeros.empty() ? "0" : zeros;
        }
    throw std::invalid_argument(fmt::format("No number is written as {}", pattern));
}

} // namespace

template <class Number>
std::string CultureNumberFormatter::Write(Number number, std::string_view pattern) const
{
    using icu::DecimalFormatSymbols;
    UErrorCode status = U_ZERO_ERROR;
    DecimalFormatSymbols symbols(icu::Locale::getEnglish(), status);
    const auto use = [&](DecimalFormatSymbols::ENumberFormatSymbol symbol, const std::string& text)
    { symbols.setSymbol(symbol, icu::UnicodeString::fromUTF8(text)); };
    use(DecimalFormatSymbols::kGroupingSeparatorSymbol,
        SeparatorOr(SeparatorType::NumberGroupSeparator, ","));
    use(DecimalFormatSymbols::kDecimalSeparatorSymbol, DecimalSeparator());
    icu::DecimalFormat format(icu::UnicodeString::fromUTF8(NumberPicture(pattern)), symbols, status);
    if (U_FAILURE(status)) throw std::invalid_argument(fmt::format("No number is written as {}", pattern));

    format.setGroupingSize(3); // wherever a picture has its comma
    format.setRoundingMode(icu::DecimalFormat::kRoundHalfUp);
    const auto* localized = format.toNumberFormatter(status);
    if (!localized) throw std::runtime_error("No number can be written");

    const auto unsignedZero = localized->sign(UNUM_SIGN_NEGATIVE); // -0.2 without decimals is 0
    std::string text;
    if constexpr (std::is_integral_v<Number>)
        return unsignedZero.formatInt(number, status).toString(status).toUTF8String(text);
    else
        return unsignedZero.formatDouble(number, status).toString(status).toUTF8String(text);
}

template std::string CultureNumberFormatter::Write(std::int64_t, std::string_view) const;
template std::string CultureNumberFormatter::Write(double, std::string_view) const;

std::string CultureNumberFormatter::SeparatorOr(SeparatorType type, const char* english) const
{
    const std::string separator = m_provider.GetSeparator(type);
    return separator.empty() ? english : separator;
}

} // namespace localization
