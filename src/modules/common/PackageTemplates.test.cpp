#include "modules/common/PackageTemplates.h"

#include "engine/TestHost.h"

namespace modules::common
{

TEST_CASE("PackageTemplates: a package reaches the program's templates, and nothing else")
{
    const engine::TestHost test;
    CHECK(FindTemplate("modules/picture_page"));
    for (const char* name : {"", "modules/missing", "../templates/modules/picture_page"})
    {
        CAPTURE(std::string_view(name));
        CHECK_FALSE(FindTemplate(name));
    }
}

} // namespace modules::common
