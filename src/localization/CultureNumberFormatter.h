#pragma once

#include "localization/LocalizationTextFileProviderBase.h"

#include <concepts>
#include <cstdint>

namespace localization
{

/// Writes numbers as the current language does, with the digits 0 to 9.
///
/// A pattern is a letter with how many decimals there are: N in groups of three digits, F without groups, P a
/// percentage, E with an exponent; D says how many digits there are at least, and G alone writes as many as
/// there are. Or it is a picture of the number, such as "#,0.##" or "+0;-0".
class CultureNumberFormatter
{
public:
    explicit CultureNumberFormatter(const LocalizationTextFileProviderBase& provider) : m_provider(provider)
    {
    }

    /// Throws for a pattern that says nothing.
    std::string FormatNumber(std::integral auto number, std::string_view pattern = "N0") const
    {
        return Write(std::int64_t(number), pattern);
    }
    std::string FormatNumber(double number, std::string_view pattern) const { return Write(number, pattern); }
    std::string DecimalSeparator() const { return SeparatorOr(SeparatorType::NumberDecimalSeparator, "."); }

private:
    template <class Number>
    std::string Write(Number number, std::string_view pattern) const;
    std::string SeparatorOr(SeparatorType type, const char* english) const;

    const LocalizationTextFileProviderBase& m_provider;
};

} // namespace localization
