/*
 * Checks that values survive a copy through JSON text, and that unreadable text throws.
 */
#include "core/extensions/JsonExt.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("JsonExt: copies through text")
{
    const std::vector<std::string> names = {"a", "\u00FC"};
    CHECK(CopyByFullJson(names) == names);
    CHECK(ParseJsonFull<int>("") == 0);
    CHECK_THROWS(ParseJsonFull<int>("x"));
}

} // namespace core
