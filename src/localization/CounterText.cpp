#include "localization/CounterText.h"

#include "localization/LocalizationController.h"
#include "localization/TextOf.h"

namespace localization
{

std::string CounterText(std::int64_t amount, std::string_view keys, int decimals, bool withPlus)
{
    constexpr std::int64_t Thousand = 1'000, Million = 1'000'000;
    const std::int64_t unit = amount < Thousand ? 1 : amount < Million ? Thousand : Million;
    std::string number = std::to_string(amount / unit);
    std::string symbol;
    if (unit > 1)
    {
        symbol = TextOf(fmt::format("{}_{}", keys, unit == Thousand ? "k" : "m"));
        const std::string rest =
            fmt::format("{:06}", amount % unit * (Million / unit)).substr(0, std::size_t(decimals));
        if (rest.find_first_not_of('0') != rest.npos)
        {
            const auto* controller = LocalizationControllerBase::Instance();
            number += (controller ? controller->NumberFormatter().DecimalSeparator() : ".") + rest;
        }
    }
    return TextOf(fmt::format("{}_mask", keys), withPlus ? "+" : "", number, symbol);
}

} // namespace localization
