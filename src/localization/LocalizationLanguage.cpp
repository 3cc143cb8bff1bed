#include "localization/LocalizationLanguage.h"

#include "engine/Strings.h"

namespace localization
{

FormattedLangCode::FormattedLangCode(std::string_view code)
{
    constexpr std::string_view Delimiters = " -_";
    const std::string lower = engine::ToLowerCase(code);
    const std::size_t end = lower.find_first_of(Delimiters);
    Language = lower.substr(0, end);
    Text = Language;
    if (end == std::string::npos) return;

    const std::string rest = lower.substr(end + 1);
    Text += rest.substr(0, rest.find_first_of(Delimiters));
}

} // namespace localization
