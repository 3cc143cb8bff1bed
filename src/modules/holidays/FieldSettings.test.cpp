#include "modules/holidays/FieldSettings.h"

#include <doctest/doctest.h>

namespace modules::holidays
{

TEST_CASE("FieldSettings: what is wrong with a picture")
{
    const HolidayItemSettings tent{.Id = "tent", .Sprite = "tent", .SortingIndex = 1};
    const HolidayItemSettings flag{.Id = "flag", .Sprite = "flag", .SortingIndex = 1};
    const HolidayLightingSettings dusk{.Id = "dusk", .SortingIndex = 5};
    struct Case
    {
        std::string_view Name;
        HolidayFieldSettings Field;
        std::string_view Faults;
    };
    const Case cases[] = {
        {"nothing: items may share an order", {"meadow", {}, {tent, flag}, {dusk}}, ""},
        {"without items the lights aren't looked at", {"", {}, {}, {{}}}, "sprite_center_null,items_empty"},
        {"parts of an item",
            {"meadow", {}, {flag, {.Id = "tree", .Position = {-1, -1}}, {.Sprite = "tree"}}, {{}}},
            "item_1_sprite_pos_x_pos_y,item_2_id,lighting_0_id"},
        {"the same id", {"meadow", {}, {tent, flag, tent}, {dusk, {.Id = "tent"}, {.Id = "dusk"}}},
            "item_0_same_2_id,item_0_same_lighting_1_id,item_2_same_lighting_1_id,"
            "lighting_0_same_2_id,lighting_1_same_2_sort"},
        {"an item in the order of a light", {"meadow", {}, {flag}, {dusk, {.Id = "noon", .SortingIndex = 1}}},
            "item_0_same_lighting_1_sort"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto valid = c.Field.IsDataValid();
        CHECK((valid ? "" : valid.Error()) == c.Faults);
    }
}

} // namespace modules::holidays
