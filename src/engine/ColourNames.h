#pragma once

#include "engine/Type.h"

namespace engine
{

/// Lets templates call colours by name: "surface" in place of "#FFFBF3". A higher layer knows the names; it
/// has one of these as a static object in its source.
class ColourNames
{
public:
    /// Gives a field the colour that a text names, also whenever this colour changes. False when it is no
    /// name: the field then has a colour of its own.
    using Taker = bool (*)(Component& component, const ComponentType::Field& field, std::string_view text);

    explicit ColourNames(Taker taker);

    static bool Take(Component& component, const ComponentType::Field& field, std::string_view text);
};

} // namespace engine
