#pragma once

#include "localization/LocalizationTextFileProviderBase.h"

#include <cstdint>

namespace localization
{

/// Writes numbers as the current language does, with the digits 0 to 9.
class CultureNumberFormatter
{
public:
    explicit CultureNumberFormatter(const LocalizationTextFileProviderBase& provider) : m_provider(provider)
    {
    }

    /// In groups of three digits.
    std::string FormatNumber(std::int64_t number) const;
    std::string FormatNumber(double number, int decimals) const;
    std::string DecimalSeparator() const { return SeparatorOr(SeparatorType::NumberDecimalSeparator, "."); }

private:
    std::string SeparatorOr(SeparatorType type, const char* english) const;
    std::string Group(std::string_view digits) const;

    const LocalizationTextFileProviderBase& m_provider;
};

} // namespace localization
