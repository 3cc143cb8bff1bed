#include "localization/FormFor.h"

#include <doctest/doctest.h>

namespace localization
{

TEST_CASE("FormFor: the form that stands with a number")
{
    struct Case
    {
        std::int64_t Amount;
        std::string_view OfOne, OfTwo, OfThree;
    };
    const Case cases[] = {
        {0, "a", "many", "many"},
        {1, "a", "one", "one"},
        {2, "a", "many", "many"},
        {3, "a", "many", "few"},
        {10, "a", "many", "few"},
        {11, "a", "many", "many"},
        {101, "a", "many", "many"},
        {103, "a", "many", "few"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Amount);
        CHECK(FormFor(c.Amount, "a") == c.OfOne);
        CHECK(FormFor(c.Amount, "one|many") == c.OfTwo);
        CHECK(FormFor(c.Amount, "one|few|many") == c.OfThree);
    }
}

} // namespace localization
