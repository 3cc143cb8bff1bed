#include "modules/holidays/screen/HolidayScreenRun.h"
#include "modules/holidays/widgets/HolidayWidgetData.h"

#include <doctest/doctest.h>

namespace modules::holidays
{

TEST_CASE("HolidayWidgetData: stages of 3 and 2 levels, and one level after them")
{
    SegmentBalance segment;
    segment.Balance.resize(6);
    for (const int reward : {2, 4})
        segment.Balance[std::size_t(reward)].ShowItemIds.push_back("flag");

    struct Case
    {
        std::string_view Name;
        int Level;
        bool IsWin;
        HolidayWidgetData Now;
        HolidayWidgetData BeforeLastWin;
    };
    const Case cases[] = {
        {"in the middle of a stage", 2, false, {2, 3, false, false, 2}, {1, 3, false, false, 2}},
        {"a gift was won", 3, false, {0, 2, true, false, 0}, {2, 3, false, true, 2}},
        {"the last gift was won", 5, false, {2, 2, true, false, 0}, {1, 2, true, true, 0}},
        {"all is won, after the last gift", 5, true, {2, 2, true, false, 0}, {2, 2, true, false, 0}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(HolidayWidgetData::Now(segment, c.Level, c.IsWin) == c.Now);
        CHECK(HolidayWidgetData::BeforeLastWin(segment, c.Level, c.IsWin) == c.BeforeLastWin);
    }
    CHECK(HolidayWidgetData::Now({}, 0, false) == HolidayWidgetData());
}

TEST_CASE("HolidayFeatureWinScreenWidgets: which widget a game ends with")
{
    constexpr int Counts = 1, Invites = 2, Both = 3, Neither = 4;
    HolidayScreenRun run({}, {.Settings = {.ProgressWidgetModes = {{LevelsMode::Default, {Counts, Both}}},
                                  .PromoWidgetModes = {{LevelsMode::Default, {Invites, Both}},
                                      {LevelsMode::AnyLevel, {Neither}}}}});
    const auto widgetAfter = [&](int gameMode)
    {
        const auto widgets = run.Events->PublicApi.Ui.GetWinScreenWidgets(gameMode);
        return widgets.empty() ? "" : widgets.front().WidgetTemplate;
    };
    CHECK(widgetAfter(Counts) == "events/preparation_widget");
    CHECK(widgetAfter(Both) == "events/preparation_widget");
    CHECK(widgetAfter(Invites) == "events/preparation_promo_widget");
    CHECK(widgetAfter(Neither) == "");

    run.Event().SetFlag(HolidayFlags::IsWidgetCompleted, true);
    CHECK(widgetAfter(Counts) == "");
}

TEST_CASE("HolidayWidget: counts the game that was won, and leads to the event")
{
    HolidayScreenRun run;
    const auto look = [&]
    {
        run.Game.Tap("WidgetsButton");
        run.Game.Run(0.5);
    };
    run.Module.Processor.SetTutorialPopUpShown();
    run.Game.Tap("EventsButton");
    run.Game.Run(1);
    run.Win(2);
    look();
    CHECK(run.Game.TextOf("ProgressText") == "1 of 2 games won");
    run.Game.Run(2);
    CHECK(run.Game.TextOf("ProgressText") == "0 of 3 games won");
    run.Game.Tap("DoneButton");
    run.Game.Run(1);

    run.Win(7);
    look();
    CHECK(run.Game.TextOf("ProgressText") == "3 of 4 games won");
    run.Game.Run(2);
    CHECK_FALSE(run.Game.IsReady("ProgressText"));
    CHECK(run.Game.TextOf("CompletedText") == "The feast is ready");
    run.Game.Tap("ActionButton");
    run.Game.Run(1);
    CHECK(run.Game.TopWindow() == "event_preparation");
}

} // namespace modules::holidays
