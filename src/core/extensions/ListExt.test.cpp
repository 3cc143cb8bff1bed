/*
 * Checks the list helpers on small number lists, each call in the first case working on what the
 * calls before it have left.
 */
#include "core/extensions/ListExt.h"

#include <doctest/doctest.h>

namespace core
{

using Numbers = std::vector<int>;

TEST_CASE("ListExt: adding and taking")
{
    Numbers list{4, 9, 7};
    CHECK_FALSE(AddOnce(list, 9));
    CHECK(AddOnce(list, 5));
    // The predicate has to hold for every item, and the 7 in the list fails it, so 6 stays out.
    CHECK_FALSE(AddOnce(list, 6, [](int other) { return other != 7; }));
    CHECK(AddOnce(list, 6, [](int other) { return other != 6; }));
    CHECK(list == Numbers{4, 9, 7, 5, 6});

    CHECK(GetFirstAndRemove(list) == 4);
    CHECK(GetLastAndRemove(list) == 6);
    // With both ends gone the list is 9, 7, 5.
    CHECK(GetValueAndRemove(list, 1) == 7);
    CHECK(GetValueAndRemove(list, -1, 100) == 100);
    CHECK(GetValueAndRemove(list, 2, 100) == 100);
    CHECK(list == Numbers{9, 5});
    Numbers none;
    CHECK(GetLastAndRemove(none, 3) == 3);

    std::map<char, Numbers> lists{{'a', {7, 7}}};
    // Of two equal items just the first goes.
    CHECK(RemoveSafelyFromList(lists, 'a', 7));
    CHECK_FALSE(RemoveSafelyFromList(lists, 'a', 8));
    CHECK_FALSE(RemoveSafelyFromList(lists, 'b', 7));
    CHECK(lists == std::map<char, Numbers>{{'a', {7}}});
}

TEST_CASE("ListExt: choosing and dividing")
{
    const Numbers list{4, 9, 7, 14, 2};
    CHECK(SplitList(list, 2) == std::vector<Numbers>{{4, 9}, {7, 14}, {2}});
    CHECK(SplitList(list, 5) == std::vector<Numbers>{list});
    CHECK(SplitList(Numbers(), 5).empty());
    CHECK_THROWS(SplitList(list, 0));
    // The remainders are 4, 4, 2, 4, 2, so 4 and 7 are the first of their keys.
    CHECK(DistinctBy(list, [](int number) { return number % 5; }) == Numbers{4, 7});
    CHECK(SelectByCondition(list, std::less()) == 14);
    // A condition that accepts each replacement ends at the last item.
    CHECK(SelectByCondition(list, [](int, int) { return true; }) == 2);
    CHECK_THROWS_WITH(SelectByCondition(Numbers(), std::less()), "no elements");

    engine::Random chance(1);
    std::set<int> seen;
    // With five items, 200 draws miss one with a chance of about 5 * 0.8^200, practically zero.
    for (int i = 0; i < 200; ++i)
        seen.insert(Random(list, chance));
    CHECK(seen == std::set<int>(list.begin(), list.end()));
    CHECK(Random(Numbers(), chance, 8) == 8);
    CHECK(Random(list, chance, [](int number) { return number > 9; }) == 14);
    // This asks for 14 < number, which none fulfils.
    CHECK(Random(list, chance, std::bind_front(std::less(), 14), 8) == 8);
}

} // namespace core
