#include "bindings/LiveModules.h"
#include "bindings/events_core/EventsCoreWrapper.h"
#include "bindings/liveops/LiveOpsWrapper.h"
#include "engine/Template.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "run/MenuRun.h"
#include "ui/windows/WindowsManager.h"

namespace modules::daily_challenge
{

TEST_CASE("Daily banner: the word moves aside for what a game puts beside it")
{
    run::MenuRun game({},
        [] // the banners stay in place
        {
            bindings::LeaveOut(bindings::BindEventsCore);
            bindings::LeaveOut(bindings::BindLiveOps);
        });
    const auto middleOf = [&](std::string_view name)
    {
        const auto corners = game.Get<ui::WindowsManager>().Owner().FindChild(name)->Place().WorldCorners();
        return (corners[0].X + corners[2].X) / 2;
    };
    const float middle = middleOf("PlayText");
    engine::DefineTemplate("price", R"(<Object Name="Price" Size="20 20"/>)");
    auto& daily = *DailyChallengeContext::GetInstance<DailyChallengeController>();
    daily.PlayButtonContent.BannerTemplate = "price";
    game.OpenMenuAnew();
    CHECK(middleOf("PlayText") == middle - 14);
    CHECK(middleOf("Price") > middle + 10);

    daily.Data.UpdateProgressForDay(Today(), 0.5f);
    CHECK(middleOf("PlayText") == middle);
    CHECK_FALSE(game.IsReady("Price"));
}

} // namespace modules::daily_challenge
