#include "modules/tournaments/TournamentsEventProgress.h"

#include <algorithm>

namespace modules::tournaments
{

const std::string* TournamentsEventProgress::FindValue(std::string_view key) const
{
    const auto found = std::ranges::find(CustomValues, key, &SimpleKeyValue::Key);
    return found == CustomValues.end() ? nullptr : &found->Value;
}

bool TournamentsEventProgress::SetValue(std::string_view key, std::string value)
{
    const auto found = std::ranges::find(CustomValues, key, &SimpleKeyValue::Key);
    if (found == CustomValues.end())
    {
        CustomValues.push_back({std::string(key), std::move(value)});
        return true;
    }
    if (found->Value == value) return false;
    found->Value = std::move(value);
    return true;
}

} // namespace modules::tournaments
