#include "services/IService.h"

#include <fmt/format.h>

#include <stdexcept>

namespace services
{

std::string Request::Header(const std::string& name) const
{
    const auto found = Headers.find(name);
    return found == Headers.end() ? std::string() : found->second;
}

void IService::Tell(const std::vector<std::string>&, engine::DateTime)
{
    throw std::runtime_error(fmt::format("{} plays the same for everybody", Name()));
}

} // namespace services
