#pragma once

#include "persistence/ParseValue.h"

#include <map>

namespace modules::common
{

/// A link into the game, such as `rurorovavaravizuda://liveops?eventid=7`, read in small letters. Links to
/// web pages are none.
struct DeepLink
{
    std::string Original; ///< as it was received
    std::string Scheme;
    std::string Target;
    /// Empty for a name without a value. Of a name that is there twice the first value counts.
    std::map<std::string, std::string, std::less<>> Parameters;

    static std::optional<DeepLink> Parse(std::string_view link);

    /// None where there is no such name.
    std::optional<std::string> Parameter(std::string_view name) const;
    /// None also where the value isn't a whole number of this type.
    template <std::integral Number>
    std::optional<Number> NumberParameter(std::string_view name) const
    {
        const auto value = Parameter(name);
        return value ? persistence::ParseValue<Number>(*value) : std::nullopt;
    }

    std::string ToString() const;
};

} // namespace modules::common
