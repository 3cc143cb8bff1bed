#pragma once

#include <string>
#include <string_view>

namespace localization
{

/// Where a language is spoken and how it is written, in lower case. Only the code is always there.
struct LocalizationLanguage
{
    std::string Code;
    std::string Country;
    std::string Script;

    /// As "ptbr" or "zhhans".
    std::string ToText() const { return Code + Country + Script; }
    bool operator==(const LocalizationLanguage&) const = default;
};

/// A code in the form that language files have: "PT_br" is "ptbr", "sr-Latn-RS" is "srlatn".
struct FormattedLangCode
{
    explicit FormattedLangCode(std::string_view code);

    std::string Text;
    /// "pt" or "sr".
    std::string Language;
};

} // namespace localization
