#include "bindings/rewarded/RewardedWrapper.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "modules/rewarded/RewardedSpecialButton.h"
#include "platform/Application.h"
#include "platform/Surroundings.h"
#include "platform/phone/Modules.h"
#include "profile/GameSettings.h"
#include "run/MenuRun.h"
#include "run/StoredGame.h"

namespace bindings
{

namespace
{

/// Both sides have passed each other, the computer bears off its last checkers, and all uses are spent.
struct RewardedRun : run::MenuRun
{
    explicit RewardedRun(std::string black = "18:5 19:5 20:5")
    {
        run::StoredGame{"5:5 4:5 3:5", std::move(black), game::OwnerTypes::White, 6, 5,
            profile::UserExperienceLevel::Experienced, 5}
            .Store();
        Run(0.5);
        Tap("ContinueButton");
        Run(3);
        Settings().UndoCount = 0;
        Settings().AutoCompleteCount = 0;
    }

    profile::GameSettings& Settings() const { return Profile().GameSettings; }
    /// The phone accepts each video, and tells nothing of it by itself.
    void SilenceVideos()
    {
        const auto module = platform::JavaBridge::FindClass("com.vellmont.ads.engine.AdsPlugin");
        dynamic_cast<platform::PhoneClass&>(*module).Add({{"ShowRewarded", platform::Always(true)}});
    }
    void MoveAndUndo()
    {
        Tap("Point5");
        Run(0.3);
        Tap("Home");
        Run(1);
        Tap("UndoButton");
        Run(1);
    }
};

struct OwnSpecialButton final : modules::rewarded::RewardedSpecialButtonBase
{
    static void Describe(auto&) {}
    using RewardedSpecialButtonBase::AcceptReward;
    using RewardedSpecialButtonBase::Request;
    void Show(modules::rewarded::RewardedManager&) override {}
    void Subscribe() override {}
    void Unsubscribe() override {}
    void SetLockState(bool isLocked) override { IsLocked = isLocked; }
    void Cancel() override { IsCancelled = true; }

    bool IsLocked = false;
    bool IsCancelled = false;
};

} // namespace
} // namespace bindings

template struct engine::Registered<bindings::OwnSpecialButton>;

namespace bindings
{

TEST_CASE("RewardedWrapper: a video that was watched to its end gives more undos")
{
    RewardedRun game;
    game.MoveAndUndo();
    REQUIRE(game.TopWindow() == "rewarded_popup");
    CHECK(game.TextOf("Count") == "+3");
    const auto watchFor = [&](double seconds)
    {
        game.Tap("WatchButton");
        game.Run(seconds);
    };
    watchFor(1);
    game.Press(engine::Key::Back); // reaches nothing below the video
    game.Run(1);
    game.Tap("CloseButton");
    game.Run(1);
    CHECK(game.TopWindow() == "rewarded_popup");
    CHECK(game.Settings().UndoCount == 0);

    watchFor(7);
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.Settings().UndoCount == 3);
    game.Tap("UndoButton");
    game.Run(1);
    CHECK(game.Settings().UndoCount == 2);
    game.Press(engine::Key::Back); // is the game's again
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RewardedWrapper: without a video or a connection the game goes on")
{
    RewardedRun game;
    SUBCASE("who says no gets none")
    {
        game.MoveAndUndo();
        game.Tap("CancelButton");
        game.Run(1);
        CHECK(game.Settings().UndoCount == 0);
    }
    SUBCASE("nor does who goes back")
    {
        game.MoveAndUndo();
        game.Press(engine::Key::Back);
        game.Run(1);
        CHECK(game.Settings().UndoCount == 0);
    }
    SUBCASE("the search for a video ends, and then the reward is free")
    {
        platform::Surroundings::Current().HasVideos = false;
        game.Tap("AutocompleteButton");
        game.Run(1);
        CHECK(game.TopWindow() == "rewarded_popup");
        game.Run(8);
        CHECK(game.Settings().AutoCompleteCount == 2);
    }
    SUBCASE("the button waits for the internet")
    {
        platform::Application::Current().SetNetwork(false);
        game.MoveAndUndo();
        CHECK_FALSE(game.IsReady("WatchButton"));
        platform::Application::Current().SetNetwork(true);
        game.Run(1.1);
        CHECK(game.IsReady("WatchButton"));
        game.Tap("CancelButton");
        game.Run(1);
    }
    SUBCASE("nobody who has paid against advertisements is asked")
    {
        game.Settings().IsAdsEnabled = false;
        game.MoveAndUndo();
        CHECK_FALSE(game.HasLogged("rewarded_popup_open"));
    }
    CHECK(game.TopWindow() == "game_screen");
    game.Tap("SettingsButton");
    game.Run(1);
    CHECK(game.TopWindow() == "settings");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RewardedWrapper: who is away for long at the end of a video has its reward in the menu")
{
    RewardedRun game;
    bool isUndo = false;
    SUBCASE("of a pop-up")
    {
        isUndo = true;
        game.MoveAndUndo();
        game.Tap("WatchButton");
    }
    SUBCASE("without one")
    {
        game.Tap("AutocompleteButton");
    }
    game.Run(1);
    game.LeaveFor(1000);
    game.Run(7);
    CHECK(game.TopWindow() == "main_screen");
    CHECK((isUndo ? game.Settings().UndoCount == 3 : game.Settings().AutoCompleteCount == 2));

    // And the next offer is whole.
    game.Settings().UndoCount = 0;
    game.Tap("ContinueButton");
    game.Run(3);
    game.MoveAndUndo();
    game.Tap("WatchButton");
    game.Run(7);
    CHECK(game.Settings().UndoCount == 3);
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RewardedWrapper: the computer doesn't play on for the user under an offer")
{
    RewardedRun game;
    game.Settings().AutoCompleteCount = 1;
    game.Tap("Point5");
    game.Run(0.3);
    game.Tap("Home");
    game.Run(1);
    game.Tap("UndoButton");
    game.Tap("AutocompleteButton");
    game.Run(1);
    CHECK(game.Settings().AutoCompleteCount == 0);
    CHECK(game.TopWindow() == "game_screen");
}

TEST_CASE("RewardedWrapper: the game can be left while an offer closes")
{
    RewardedRun game;
    for (int frames = 0; frames < 30; ++frames)
    {
        CAPTURE(frames);
        game.MoveAndUndo();
        game.Tap("CancelButton");
        game.Run(frames / 60.0);
        game.Tap("BackButton");
        game.Run(1);
        CHECK(game.TakeErrors().empty());
        if (game.TopWindow() != "main_screen") game.Press(engine::Key::Back);
        game.Run(1);
        game.Tap("ContinueButton");
        game.Run(3);
    }
}

TEST_CASE("RewardedWrapper: a game that ends under the offer shows its result")
{
    RewardedRun game("24:14 23:1");
    game.Tap("Point5");
    game.Run(0.3);
    game.Tap("Home");
    game.Run(1);
    game.Tap("Point4");
    game.Run(0.3);
    game.Tap("Home");
    game.Run(1);
    game.Tap("EndTurnButton");
    game.Run(0.1);
    platform::Surroundings::Current().HasVideos = false;
    game.Tap("AutocompleteButton");
    game.Run(1);
    REQUIRE(game.TopWindow() == "rewarded_popup");
    game.Run(12);
    CHECK(game.TopWindow() == "win_screen");
    game.Tap("MainMenuButton");
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RewardedManager: an offer may look its own way, have another button, and be called off")
{
    using modules::rewarded::RewardedState;

    RewardedRun game;
    auto& manager = game.Get<modules::rewarded::RewardedManager>();
    auto& item = *manager.Settings.GetItemByKey("game_undo");
    item.CustomContent = "modules/time_line";
    item.SpecialPrice = 5;
    item.SpecialCountReward = 9;
    std::vector<int> states;
    int count = 0;
    const auto note = [&](const modules::rewarded::RewardedProgress& progress)
    {
        states.push_back(int(progress.State));
        count += progress.Count;
    };
    manager.GetReward("game_undo", note);
    game.Run(1);
    game.Tap("SpecialButton");
    game.Run(1);
    CHECK(states == std::vector{0, 1, 3, 4, 5, 6, 7});
    CHECK(count == 9);

    states.clear();
    manager.GetReward("game_undo", note);
    game.Run(1);
    manager.Abort();
    game.Run(1);
    CHECK(states == std::vector{0, 1});
    CHECK(game.TopWindow() == "game_screen");

    manager.GetReward("no_such_key", note);
    CHECK(states.back() == int(RewardedState::Error));
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RewardedManager: an offer may have buttons of its own, and asks the game for their sound")
{
    RewardedRun game;
    engine::DefineTemplate("own_watch", R"(
        <Object Name="OwnWatch" Template="kit/primary_button">
            <LayoutElement Preferred="287 70"/>
            <Object Name="AdIcon"/> <Object Name="OfflineIcon"/> <Object Name="Spinner"/>
            <Object Name="Seconds"><Text/></Object>
            <VellButton ClickSound="None"/> <RewardedAdButton Button="OwnWatch"/>
        </Object>)");
    engine::DefineTemplate("own_cancel", R"(
        <Object Name="OwnCancel" Template="kit/secondary_button">
            <LayoutElement Preferred="287 70"/> <VellButton ClickSound="None"/>
        </Object>)");
    auto& manager = game.Get<modules::rewarded::RewardedManager>();
    auto& item = *manager.Settings.GetItemByKey("game_undo");
    item.CustomOkAdButton = "own_watch";
    item.CustomCancelButton = "own_cancel";
    int sounds = 0;
    const auto heard = manager.SoundRequested.Subscribe([&](modules::rewarded::SoundPlacement) { ++sounds; });

    game.MoveAndUndo();
    CHECK_FALSE(game.IsReady("CancelButton"));
    game.Tap("OwnCancel");
    game.Run(1);
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.Settings().UndoCount == 0);
    CHECK(sounds == 1);

    game.Tap("UndoButton");
    game.Run(1);
    game.Tap("OwnWatch");
    game.Run(7);
    CHECK(game.Settings().UndoCount == 3);
    CHECK(sounds == 2);
    CHECK(game.HasLogged(R"("type":"custom","state":1)"));
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RewardedManager: the third button may be a game's own, and locks the others while it works")
{
    RewardedRun game;
    engine::DefineTemplate("own_special", R"(
        <Object Name="OwnSpecial" Template="kit/secondary_button">
            <LayoutElement Preferred="287 50"/> <OwnSpecialButton/>
        </Object>)");
    auto& item = *game.Get<modules::rewarded::RewardedManager>().Settings.GetItemByKey("game_undo");
    item.SpecialButton = "own_special";
    item.SpecialCountReward = 9;
    game.MoveAndUndo();
    CHECK(game.IsReady("OwnSpecial"));
    auto* button = game.Running().Scenes().FindComponent<OwnSpecialButton>();
    REQUIRE(button);
    button->Request({.NeedLockAdsButton = true, .NeedLockCancelButton = true});
    game.Tap("WatchButton");
    game.Run(0.1);
    CHECK_FALSE(game.HasLogged("AdsPlugin.ShowRewarded"));
    CHECK_FALSE(game.IsReady("CancelButton"));
    button->Request({});
    CHECK(game.IsReady("CancelButton"));

    SUBCASE("locked itself while a video runs")
    {
        game.Tap("WatchButton");
        game.Run(0.1);
        CHECK(button->IsLocked);
    }
    SUBCASE("gives its own reward")
    {
        button->AcceptReward();
        game.Run(1);
        CHECK(game.Settings().UndoCount == 9);
        CHECK(game.TopWindow() == "game_screen");
    }
    SUBCASE("hears when the offer is called off")
    {
        game.Get<modules::rewarded::RewardedManager>().Abort();
        CHECK(button->IsCancelled);
    }
}

TEST_CASE("RewardedWrapper: a video whose end is never told locks nothing")
{
    RewardedRun game;
    game.SilenceVideos();
    game.MoveAndUndo();
    game.Tap("WatchButton");
    game.Run(2.5);
    CHECK_FALSE(game.IsReady("CancelButton"));
    game.Run(1);
    game.Tap("CancelButton");
    game.Run(1);
    CHECK(game.TopWindow() == "game_screen");
    for (const char* button : {"AutocompleteButton", "UndoButton"})
    {
        game.Tap(button);
        game.Run(4);
        if (game.TopWindow() == "rewarded_popup") game.Tap("CancelButton");
        game.Run(1);
        CHECK(game.IsReady(button));
    }
    game.TapAll({"SettingsButton"});
    CHECK(game.TopWindow() == "settings");
}

TEST_CASE("RewardedWrapper: a video counts, too, whose end is told before that it was watched")
{
    RewardedRun game;
    game.SilenceVideos();
    const auto watch = [&]
    {
        for (const char* state : {"shown", "closed", "completed"})
            game.Native("VARewardedStateChanged", platform::StateMessage(state));
        game.Run(1);
    };
    game.MoveAndUndo();
    game.Tap("WatchButton");
    watch();
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.Settings().UndoCount == 3);
    game.Tap("AutocompleteButton");
    game.Run(0.2);
    watch();
    CHECK(game.Settings().AutoCompleteCount == 2);
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RewardedWrapper: who played before uses were counted begins with some, once")
{
    run::MenuRun game;
    auto& settings = game.Profile().GameSettings;
    auto& rewarded = game.Get<RewardedWrapper>();
    settings.UndoCount = 0;
    rewarded.GiveStartUses();
    CHECK(settings.UndoCount == 3);
    CHECK(settings.AutoCompleteCount == 2);
    settings.UndoCount = 0;
    rewarded.GiveStartUses();
    CHECK(settings.UndoCount == 0);
}

} // namespace bindings
