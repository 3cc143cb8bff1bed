#include "Checks.h"

#include <nlohmann/json.hpp>

namespace packages
{

void CheckFonts(Package& package)
{
    for (const auto& style : nlohmann::json::parse(package.File("fonts.json")))
        package.File(style.at("list").get<std::string>() + ".ttf");
}

} // namespace packages
