#include "services/IService.h"

#include <fmt/format.h>

#include <stdexcept>

namespace services
{

void IService::Tell(const std::vector<std::string>&, engine::DateTime)
{
    throw std::runtime_error(fmt::format("{} plays the same for everybody", Name()));
}

} // namespace services
