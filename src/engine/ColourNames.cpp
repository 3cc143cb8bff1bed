#include "engine/ColourNames.h"

namespace engine
{

namespace
{

ColourNames::Taker& NameTaker()
{
    static ColourNames::Taker taker = nullptr;
    return taker;
}

} // namespace

ColourNames::ColourNames(Taker taker)
{
    NameTaker() = taker;
}

bool ColourNames::Take(Component& component, const ComponentType::Field& field, std::string_view text)
{
    return NameTaker() && NameTaker()(component, field, text);
}

} // namespace engine
