#include "modules/holidays/screen/HolidayItemsContainer.h"

#include "engine/draw/Material.h"
#include "modules/holidays/screen/HolidayScreenRun.h"

#include <doctest/doctest.h>

namespace modules::holidays
{

TEST_CASE("HolidayItemsContainer: a mood colours what lies below it, and goes without changing its hue")
{
    HolidayScreenRun run;
    run.Win(5);
    run.Event().SetLastAwardedLevel(4);
    REQUIRE(run.Open(3));
    auto& items = *run.Windows().GetTop()->GetView()->FindBelow<HolidayItemsContainer>();
    std::shared_ptr<engine::Material> light;
    const auto findLit = [&]
    {
        std::vector<std::string> lit;
        for (const auto* item : items.Owner().FindAllBelow<HolidayItem>())
        {
            if (!item->Picture().Material()) continue;
            light = item->Picture().Material();
            lit.push_back(item->Settings().Id);
        }
        return lit;
    };
    const std::vector<std::string> lowest{"lantern_bunting", "lantern_rug", "lantern_pots"};
    CHECK(findLit() == lowest);
    const engine::Colour evening = light->GetColour("_Color1");

    const engine::Tween darkness = items.GetHideLightingTween({"lantern_evening", "lantern_rug"});
    run.Game.Run(1.5);
    const engine::Colour half = light->GetColour("_Color1");
    CHECK(half.A < 0.9f);
    CHECK(half.WithAlpha(1) == evening);
    run.Game.Run(1);
    CHECK_FALSE(darkness.IsActive());
    CHECK(findLit().empty());

    CHECK_FALSE(items.GetShowLightingTween({"lantern_rug"}).IsActive());
    items.GetShowLightingTween({"lantern_evening"});
    run.Game.Run(2.5);
    CHECK(findLit() == lowest);
    CHECK(light->GetColour("_Color1") == evening);
}

} // namespace modules::holidays
