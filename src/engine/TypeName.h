/*
 * Cuts the name of T out of the compiler's signature text: `engine::Checker` becomes `Checker`.
 */
#pragma once

#include <string_view>

namespace engine
{

/// Without its namespaces.
template <class T>
constexpr std::string_view ShortTypeName()
{
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("T = ") + 4);
    text.remove_suffix(1);
    return text.substr(text.rfind(':') + 1);
}

} // namespace engine
