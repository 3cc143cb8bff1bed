#include "modules/liveops/screens/postcards/PostcardsViewer.h"
#include "engine/Alarm.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "modules/liveops/screens/postcards/LiveOpsLevelPreviewController.h"

namespace modules::liveops
{

namespace
{

/// Three cards of 4 stamps each, of which so many are left.
struct PostcardsRun
{
    PostcardsRun()
    {
        engine::DefineTemplate("postcards_test", R"(<Object><CanvasScaler/><Canvas/>
            <Object Name="Bubble" Template="liveops/postcards/bubble"/>
            <Object Name="Cards" Size="375 335"><Object Name="Strip"/>
                <ScrollView Content="Strip" Vertical="false" HasInertia="false"/>
                <PagesViewer Gap="10"/><PostcardsViewer Pages="Cards"/></Object></Object>)");
        Screen = engine::MakeFromTemplate("postcards_test", Host.Make());
        Viewer = Screen->FindBelow<PostcardsViewer>();
        Content.Settings.Difficulties = {{1, "#FF0000", "#00FF00", "#0000FF"}};
    }
    PostcardLevelView* Show(int eventStage, std::array<int, 3> left)
    {
        Content.EventStage = eventStage;
        Content.Levels.Levels.clear();
        for (int stage = 0; stage < 3; ++stage)
            for (int i = 0; i < 4; ++i)
                Content.Levels.Levels.push_back({.Stage = stage,
                    .Difficulty = 1,
                    .State = i + left[std::size_t(stage)] < 4 ? LiveOpsLevelState::Complete
                                                              : LiveOpsLevelState::Unlocked,
                    .LevelId = fmt::format("{}.{}", stage, i)});
        return Viewer->Show(Content);
    }

    engine::TestHost Host;
    engine::ObjectRef<engine::Object> Screen;
    engine::ObjectRef<PostcardsViewer> Viewer;
    PostcardsContent Content;
};

} // namespace

TEST_CASE("PostcardsViewer: one card is played, those before show their pictures, those after their backs")
{
    struct Case
    {
        std::string_view Name;
        int EventStage;
        std::array<int, 3> Left;
        std::string_view States; ///< Locked, Playing, Complete
        std::string_view Chosen;
    };
    const Case cases[] = {
        {"at the beginning", 0, {4, 4, 4}, "PLL", "0.0"},
        {"in the middle of the second card", 1, {0, 2, 4}, "CPL", "1.2"},
        {"nothing is left on the card of the event's stage", 0, {0, 4, 4}, "PPL", "1.0"},
        {"all are won", 3, {0, 0, 0}, "CCC", ""},
    };
    PostcardsRun run;
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const PostcardLevelView* chosen = run.Show(c.EventStage, c.Left);
        CHECK((chosen ? chosen->Level().LevelId : "") == c.Chosen);
        std::string states;
        for (int i = 0; i < run.Viewer->Count(); ++i)
            states += engine::NameOf(run.Viewer->Card(i).State()).front();
        CHECK(states == c.States);
    }
}

TEST_CASE("PostcardsViewer: after the last card comes the first, unless it is told to stop there")
{
    using enum PostcardsViewer::Beyond;

    PostcardsRun run;
    run.Show(3, {0, 0, 0});
    std::string told;
    const auto moved = run.Viewer->OnMove.Subscribe(
        [&](int card, bool isAnimated) { told += fmt::format("{}{} ", card, isAnimated ? "~" : ""); });
    run.Viewer->MoveContentToSlideIndex(3, false, Stops);
    run.Viewer->MoveContentToSlideIndex(3, true, Wraps);
    run.Host.Run(0.5);
    CHECK(told == "2 0~ ");

    const auto opacityOf = [&](int card)
    { return run.Viewer->Card(card).Owner().Find<engine::CanvasGroup>()->Opacity(); };
    CHECK(opacityOf(0) == 1);
    CHECK(opacityOf(1) == doctest::Approx(0.2));
}

TEST_CASE("PostcardsViewer: a card's own animation runs while the card is won and in view")
{
    PostcardsRun run;
    engine::DefineTemplate("animated_card", R"(<Object Name="Card" Template="liveops/postcards/card">
        <LiveOpsPostcardAnimationMock Postcard="Picture"/><PostcardStageView Animation="Card"/></Object>)");
    engine::DefineTemplate("animated_cards", R"(<Object Name="Cards" Size="375 335"><Object Name="Strip"/>
        <ScrollView Content="Strip"/><PagesViewer/><PostcardsViewer Pages="Cards" Card="animated_card"/></Object>)");
    run.Viewer = engine::MakeFromTemplate("animated_cards", run.Host.Make()).FindBelow<PostcardsViewer>();
    run.Show(1, {0, 4, 4});
    const auto isAnimated = [&](int card)
    {
        run.Viewer->MoveContentToSlideIndex(card, false);
        run.Host.Run(0.25);
        return run.Viewer->Card(0).Owner().FindChild("Picture")->Find<engine::Image>()->GetColour().A != 1;
    };
    CHECK(isAnimated(0));
    CHECK_FALSE(isAnimated(1));
}

TEST_CASE("PostcardLevelView: a chosen stamp moves while it is seen, and keeps no other screen awake")
{
    PostcardsRun run;
    run.Show(0, {4, 4, 4})->Select(true);
    const auto isAwake = [&]
    {
        auto& alarm = run.Host.Running.State<engine::Alarm>();
        run.Host.Run(0.5);
        alarm.TakeSeconds();
        run.Host.Run(0.1);
        return alarm.TakeSeconds() == 0;
    };
    CHECK(isAwake());
    run.Screen->SetActive(false);
    CHECK_FALSE(isAwake());
    run.Screen->SetActive(true);
    CHECK(isAwake());
}

TEST_CASE("LiveOpsLevelPreviewController: the bubble follows the last stamp that was chosen")
{
    PostcardsRun run;
    PostcardStageView& card = (run.Show(0, {4, 4, 4}), run.Viewer->Card(0));
    run.Viewer->MoveContentToSlideIndex(0, false);
    auto& bubble = *run.Screen->FindBelow<LiveOpsLevelPreviewController>();
    std::string shown;
    bubble.OnScreenShow(*run.Screen,
        [&](const LiveOpsLevel& level)
        {
            shown += level.LevelId + " ";
            return engine::Sprite();
        });
    const auto choose = [&](std::size_t stamp)
    {
        const PostcardLevelView& view = *card.Stamps()[stamp];
        bubble.SetData({view.Level(), card.Owner(), view.Mark(), view.CellScale(), view.IsNewLevel()});
    };

    choose(0);
    bubble.ShowAnimation(false);
    CHECK(!bubble.IsShown()); // it still has to go there
    bubble.ChangeView(false);
    CHECK(bubble.IsShown());

    // Two taps in the middle of its ways.
    choose(1);
    bubble.ChangeView(true);
    run.Host.Run(0.1);
    choose(2);
    bubble.ChangeView(true);
    run.Host.Run(0.3);
    bubble.HideAnimation(true);
    run.Host.Run(0.1);
    bubble.ShowAnimation(true);
    run.Host.Run(1);
    CHECK(shown == "0.0 0.2 ");
    CHECK(bubble.Owner().Find<engine::CanvasGroup>()->Opacity() == 1);
    CHECK(bubble.Owner().Find<engine::CanvasGroup>()->IsInteractable());

    // Its arrow stands above the stamp.
    const engine::Placement& mark = card.Stamps()[2]->Mark().Place();
    const engine::Vector2 arrow = bubble.Owner().FindChild("Arrow")->Place().Position().XY();
    CHECK(arrow.X == doctest::Approx(mark.Position().X));
    CHECK(arrow.Y > mark.WorldCorners()[1].Y);

    // It stays on its card, also where a stamp is narrower than half of it.
    card.Place().SetSize({140, 140});
    bubble.UpdatePosition(card.Stamps()[2]->CellScale());
    CHECK(bubble.Place().WorldCorners()[0].X >= card.Place().WorldCorners()[0].X);

    bubble.OnScreenHide();
    CHECK(bubble.Stage() == -1);
}

} // namespace modules::liveops
