/*
 * Checks the event screen, from the strip's data up to whole visits. The first case calls the
 * helper directly; the others drive a HolidayScreenRun, which taps, presses keys and lets seconds
 * pass, and then ask which window is on top or which objects are ready. Timing matters: a check
 * sees the state at the moment where the last Run or Open stopped, so a change to the length of an
 * animation can move it to the wrong side of a check.
 */
#include "core/bundles/PackBundle.h"
#include "modules/holidays/screen/HolidayScreenHelper.h"
#include "modules/holidays/screen/HolidayScreenRun.h"
#include "modules/holidays/screen/HolidayScreenView.h"
#include "platform/Application.h"

#include <doctest/doctest.h>

namespace modules::holidays
{

TEST_CASE("HolidayScreen: the strip, with stages of 2, 3 and 1 levels and one after them")
{
    SegmentBalance segment;
    // Levels 0 to 6. A level that shows something ends a stage, so rewards at 1, 4 and 5 give the
    // stages 0-1, 2-4 and 5, with level 6 after them.
    segment.Balance.resize(7);
    for (const int reward : {1, 4, 5})
        segment.Balance[std::size_t(reward)].ShowItemIds.push_back("flag");

    using enum HolidayScreenHelper::Progress;
    struct Case
    {
        std::string_view Name;
        int Level;
        bool IsWin;
        HolidayScreenHelper::Progress Progress;
        std::string_view Strip; ///< a sign for each stage, or what the current one says
        int CurrentIndex;
    };
    // At level 3 the second stage is the current one. It began at level 2, so 3 - 2 = 1 of its 3
    // levels is won: 1/3. Full counts the stage as complete instead, which turns level 2 into 3/3.
    // Past the last stage nothing is current, and the index is 0.
    const Case cases[] = {
        {"nothing won", 0, false, AsItIs, "0/2 # #", 0},
        {"in the middle of a stage", 3, false, AsItIs, "+ 1/3 #", 1},
        {"a gift that isn't open yet", 2, false, Full, "+ 3/3 #", 1},
        {"all won", 5, true, AsItIs, "+ + *", 2},
        {"past all stages", 6, false, AsItIs, "+ + +", 0},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto data = HolidayScreenHelper::GetDataForLevelsPanel(segment, c.Level, c.IsWin, c.Progress);
        std::vector<std::string> strip;
        // A stage with a text gives that text. The others pick a sign by the number of their
        // state, so the order of StageState and that of the signs have to match.
        for (const HolidayLevelData& stage : data.Stages)
            strip.push_back(stage.Text.empty() ? std::string(1, "+ #*"[int(stage.State)]) : stage.Text);
        CHECK(fmt::format("{}", fmt::join(strip, " ")) == c.Strip);
        CHECK(data.CurrentIndex == c.CurrentIndex);
    }
    CHECK(HolidayScreenHelper::GetDataForLevelsPanel({}, 0, false).Stages.empty());
}

TEST_CASE("HolidayScreen: a first visit begins with the tutorial, then the player plays")
{
    HolidayScreenRun run;
    std::vector<std::string> levels;
    const auto requested = run.Module.Levels.RequestLevelStart().Subscribe(
        [&](const events_core::EventPlayRequest& request) { levels.push_back(request.LevelId); });
    REQUIRE(run.Module.Ui.OpenEventScreen(run.EventId, "banner", false));
    run.Game.Run(2);
    for (int page = 0; page < 3; ++page)
    {
        run.Game.Tap("NextButton");
        run.Game.Run(1);
    }
    CHECK(run.Game.TopWindow() == "event_preparation");
    run.Game.Run(2);
    CHECK(run.Game.TextOf("Number") == "0/2");
    run.Game.Tap("ActionButton");
    CHECK(levels == std::vector<std::string>{"156"});

    run.Game.Press(engine::Key::Back);
    run.Game.Run(1);
    CHECK(run.Game.TopWindow() == "gallery");
    // The tutorial counts as seen by now, so the same call leads straight to the screen.
    REQUIRE(run.Module.Ui.OpenEventScreen(run.EventId, "banner", false));
    run.Game.Run(2);
    CHECK(run.Game.TopWindow() == "event_preparation");
}

TEST_CASE("HolidayScreen: each reward appears once, also when the player leaves meanwhile")
{
    HolidayScreenRun run;
    run.Win(5);
    REQUIRE(run.Open(2));
    // Two seconds in, the gift is on its way: its decoration isn't there yet and the button can't
    // be used.
    CHECK(run.Game.IsReady("FlyingGift"));
    CHECK_FALSE(run.Game.IsReady("ActionButton"));
    CHECK_FALSE(run.Game.IsReady("lantern_table"));
    run.Game.Press(engine::Key::Back);
    run.Game.Run(1);

    // The reward was recorded before its animation began, so the second visit has the decoration
    // in place and goes on to the next stage, 0/4.
    REQUIRE(run.Open(2.5));
    CHECK(run.Game.IsReady("ActionButton"));
    CHECK(run.Game.IsReady("lantern_table"));
    CHECK_FALSE(run.Game.IsReady("lantern_crates"));
    CHECK_FALSE(run.Game.IsReady("FlyingGift"));
    CHECK(run.Game.TextOf("Number") == "0/4");
}

TEST_CASE("HolidayScreen: the last reward ends in the win pop-up, once")
{
    HolidayScreenRun run;
    run.Win(9);
    REQUIRE(run.Open(30));
    CHECK(run.Game.TextOf("Title") == "The feast is ready");
    run.Game.Tap("NextButton");
    run.Game.Run(1);
    CHECK(run.Game.TopWindow() == "event_preparation");
    // A won event has no strip left, and with it no stage number.
    CHECK_FALSE(run.Game.IsReady("Number"));
    run.Game.Tap("ActionButton");
    run.Game.Run(1);
    CHECK(run.Game.TopWindow() == "gallery");
    CHECK_FALSE(run.Module.Ui.TryShowPopup(nullptr));
    // The win pop-up was marked as shown, so ten seconds bring nothing on top of the screen.
    REQUIRE(run.Open(10));
    CHECK(run.Game.TopWindow() == "event_preparation");
}

TEST_CASE("HolidayScreen: levels can be won whose decorations the picture doesn't have")
{
    // The resources are those of another event, so the ids that the levels show have no picture in
    // them.
    HolidayScreenRun run({}, {.Resources = engine::ReadAsset("packages/kite_day_resources.bundle")});
    run.Win(9);
    REQUIRE(run.Open(30));
    run.Game.Tap("NextButton");
    run.Game.Run(1);
    CHECK(run.Game.TopWindow() == "event_preparation");
    CHECK(run.Game.IsReady("ActionButton"));
    CHECK(run.Game.TakeErrors() == std::vector<std::string>());
}

TEST_CASE("HolidayScreen: a player who taps the banner before everything has come")
{
    using Kind = services::Fault::Kind;
    struct Case
    {
        std::string_view Name;
        services::Fault Fault;
        double Wait;
        bool GoesBack;
        std::string_view Window;
        bool IsOnline = true;
    };
    const Case cases[] = {
        {"waits a second at least", {}, 0.8, false, "loading_screen"},
        {"comes in", {}, 2, false, "event_preparation"},
        {"changes his mind", {}, 0.5, true, "gallery"},
        {"hears that it can't be had", {Kind::Status, 500}, 60, false, "smth_wrong_popup"},
        {"hears at once that there is no network", {}, 0.3, false, "no_internet_popup", false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        // The fault at the start keeps the packages from arriving before the tap; the case's own
        // fault applies from SetFault on.
        HolidayScreenRun run({}, {.Fault = {Kind::Status, 500}});
        run.Module.Processor.SetTutorialPopUpShown();
        run.SetFault(c.Fault);
        platform::Application::Current().SetNetwork(c.IsOnline);
        run.Module.Ui.OpenFromBanner(run.Event());
        run.Game.Run(c.Wait);
        if (c.GoesBack)
        {
            run.Game.Press(engine::Key::Back);
            run.Game.Run(3);
        }
        CHECK(run.Game.TopWindow() == c.Window);
    }
}

TEST_CASE("HolidayScreen: a picture that turns out to be damaged leads back to the menu")
{
    const std::string folder = "packages/lantern_night_resources";
    const std::string whole = engine::ReadAsset(folder + ".bundle");
    const auto content =
        core::BundleContent::Read({reinterpret_cast<const std::uint8_t*>(whole.data()), whole.size()});
    // The sound comes from its own file, as the loops below take just texts and pictures out of
    // the bundle.
    std::map<std::string, std::string> files{{"Gift.ogg", engine::ReadAsset(folder + "/Gift.ogg")}};
    for (const auto& [name, text] : content.Texts)
        files[name + ".json"] = text;
    for (const auto& [name, picture] : content.Pictures)
        files[name + ".png"].assign(picture.File->begin(), picture.File->end());
    // Cut before packing, so the damage sits in one picture and the bundle around it is well
    // formed.
    files["lantern_tree.png"].resize(100);

    const platform::Bytes damaged = core::PackBundle(files);
    HolidayScreenRun run({}, {.Resources{damaged.begin(), damaged.end()}});
    REQUIRE(run.Open(3));
    CHECK(run.Game.TopWindow() == "smth_wrong_popup");
    CHECK_FALSE(
        run.Event().Packages.IsPackageDownloaded(EventPackageType::Resources)); // the next tap asks again
}

TEST_CASE("HolidayScreen: a game lifts it above other canvases, and its pop-ups still higher")
{
    HolidaySetup setup{.SortingOrder = 40};
    setup.Settings.PopupsSortingIndex = 50;
    HolidayScreenRun run({}, setup);
    REQUIRE(run.Open(3));
    const auto orderOf = [](const engine::Component* window)
    { return window->Owner().FindBelow<engine::Canvas>()->Order(); };
    // 40 comes from the setup and 50 from its settings; the pop-up needs the higher number to lie
    // over the screen.
    CHECK(orderOf(run.Windows().GetView<HolidayScreenView>()) == 40);
    run.Game.Tap("HelpButton");
    run.Game.Run(1);
    CHECK(orderOf(dynamic_cast<const common::TutorialPopup*>(run.Windows().GetTop())) == 50);
}

TEST_CASE("HolidayScreen: an event that goes takes its screen along, and what lies over it")
{
    HolidayScreenRun run;
    REQUIRE(run.Open(3));
    run.Game.Tap("HelpButton");
    run.Game.Run(1);
    run.Event().FinishEvent(false);
    // The help pop-up was on top, so reaching the gallery means that both windows have closed.
    run.Game.Run(1);
    CHECK(run.Game.TopWindow() == "gallery");
    CHECK_FALSE(run.Open(1));
}

TEST_CASE("HolidayScreen: nobody waits for an event that has gone")
{
    HolidayScreenRun run({}, {.Fault = {services::Fault::Kind::Status, 500}});
    run.SetFault({services::Fault::Kind::Delay, 60});
    run.Module.Ui.OpenFromBanner(run.Event());
    run.Game.Run(0.5);
    CHECK(run.Game.TopWindow() == "loading_screen");
    run.Event().SetState(HolidayState::DisappearedFromConfig);
    // Far less than the delay of 60 seconds, so it is the event's new state that ends the waiting.
    run.Game.Run(2);
    CHECK(run.Game.TopWindow() == "gallery");
}

} // namespace modules::holidays
