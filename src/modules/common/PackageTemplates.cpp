#include "modules/common/PackageTemplates.h"

#include "engine/Log.h"
#include "engine/Template.h"
#include "net/SafePath.h"

#include <fmt/format.h>

namespace modules::common
{

const engine::Object* FindTemplate(const std::string& name)
{
    if (!net::IsSafePath(name)) return nullptr;
    try
    {
        return &engine::SampleOf(name);
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("A package names a template that isn't there: {}", error.what()));
        return nullptr;
    }
}

} // namespace modules::common
