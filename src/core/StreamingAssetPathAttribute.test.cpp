#include "core/StreamingAssetPathAttribute.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("StreamingAssetPathAttribute: path and identifier")
{
    struct Case
    {
        std::string_view Value;
        std::optional<std::string_view> Path, Guid;
    };
    const Case cases[] = {{"a,b", "a", "b"}, {",b", {}, "b"}, {"a,", "a", {}}, {"a", {}, {}}};
    for (const Case& c : cases)
    {
        CAPTURE(c.Value);
        CHECK(StreamingAssetPathAttribute::GetPath(c.Value) == c.Path);
        CHECK(StreamingAssetPathAttribute::GetGuid(c.Value) == c.Guid);
    }
    CHECK(StreamingAssetPathAttribute::ValueFromPathAndGuid("a", "b") == "a,b");
}

} // namespace core
