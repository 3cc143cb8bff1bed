/*
 * Checks the hex digits and text tags, including channels outside 0 to 1.
 */
#include "core/extensions/ColorExt.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("ColorExt: colours and sizes in texts")
{
    const engine::Colour orange{1, 0.5f, 0, 1};
    // 0.5 * 255 is 127.5, which rounds to the even 128, or 80 in hex.
    CHECK(ToStringHexRGBA(orange) == "#FF8000FF");
    CHECK(ToStringHexRGB(orange) == "#FF8000");
    // Nothing is clamped here: 256 takes three digits, and -1 wraps to FFFFFFFF as an unsigned
    // number.
    CHECK(ToStringHexRGB({256 / 255.f, -1 / 255.f, 0}) == "#100FFFFFFFF00");
    CHECK(ToStringColorize("Hi", {2, -1, 16 / 255.f, 128 / 255.f}) == "<color=#FF001080>Hi</color>");
    CHECK(ToStringSized(7, 12.5f) == "<size=12.5>7</size>");
    CHECK(ToStringSized("x", 24) == "<size=24>x</size>");
    CHECK(MultiplayRGB(orange, 0.5f) == engine::Colour{0.5f, 0.25f, 0, 1});
}

} // namespace core
