#include "localization/TextOf.h"

#include "localization/LocalizationController.h"

#include <charconv>

namespace localization
{

std::string FillText(std::string_view text, const std::vector<std::string>& arguments)
{
    std::string filled;
    while (!text.empty())
    {
        const std::size_t open = std::min(text.find('{'), text.size());
        filled += text.substr(0, open);
        text.remove_prefix(open);
        if (text.empty()) break;

        std::size_t index = 0;
        const char* end = text.data() + text.size();
        const auto [close, error] = std::from_chars(text.data() + 1, end, index);
        const bool isPlace =
            error == std::errc() && close != end && *close == '}' && index < arguments.size();
        filled += isPlace ? std::string_view(arguments[index]) : text.substr(0, 1);
        text.remove_prefix(isPlace ? std::size_t(close + 1 - text.data()) : 1);
    }
    return filled;
}

std::string TextOf(std::string_view key)
{
    const auto* controller = LocalizationControllerBase::Instance();
    return controller ? controller->GetValueByKey(key) : std::string();
}

} // namespace localization
