#include "services/Fault.h"

#include <fmt/format.h>

#include <stdexcept>

namespace services
{

Fault Fault::From(std::string_view name, double amount)
{
    constexpr std::string_view Names[] = {"none", "status", "delay", "cut", "nohosts", "byte"};
    for (std::size_t i = 0; i < std::size(Names); ++i)
        if (Names[i] == name) return {Kind(i), amount};
    throw std::invalid_argument(fmt::format("no service has the fault {}", name));
}

} // namespace services
