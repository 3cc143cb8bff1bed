/*
 * Opens pop-ups over the game's window and checks which one is on top, what their buttons report
 * and when they are gone. Each test builds its own PopupsTest, taps buttons by name and lets time
 * pass with Run. Whether a Run stands between a tap and a check matters: without one, the check
 * demands that the effect comes within the tap itself.
 */
#include "profile/GameSettings.h"
#include "profile/RoundSettings.h"
#include "table/TableRun.h"
#include "table/TableWindows.h"
#include "table/results/FinishRoundWindowController.h"
#include "table/window/AreYouSureWindowController.h"
#include "table/window/AvatarsContainer.h"
#include "table/window/GameWindowController.h"

namespace table
{

namespace
{

/// The game's window, and what opens over it.
struct PopupsTest : TableRun
{
    explicit PopupsTest(engine::Device device = engine::Device::Phone()) : TableRun(std::move(device))
    {
        Player.Profile.RoundSettings.SetDefaultPoints();
        Player.Profile.GameSettings.AvatarId = 1;
        Player.Profile.RoundSettings.OpponentAvatarId = 2;
        // The profile is handed over here, so both avatar ids are set first.
        AvatarsContainer::Load(Player.Profile);
        Windows->OpenWith<GameWindowController>(GameWindowSettings());
        Run(0.1);
    }

    // Clicks the button directly, with no regard to where it lies on the screen.
    void Tap(std::string_view name) { Find(name).Find<engine::Button>()->Click(); }
    std::string Top() const { return Windows->GetTop()->ScreenId(); }

    TableWindows Table{*Windows};
    game::GameEvent<bool> BotAnswer;
};

} // namespace

TEST_CASE("Popups: the user answers a double once")
{
    PopupsTest test;
    std::vector<bool> answers;
    const auto note = [&](bool isAccepted) { answers.push_back(isAccepted); };
    test.Table.OpenDoubleScore({4, game::PlayerTypes::Bot, test.BotAnswer}, note);
    CHECK(test.Top() == "double_score_popup");
    test.Run(0.5);
    const auto& row = *test.Find("buttons").Find<engine::CanvasGroup>();
    CHECK(row.Opacity() == 0); // the card lies in its place
    // Escape must not answer the question, so the pop-up has to stay on top.
    test.Windows->OnEscape()();
    CHECK(test.Top() == "double_score_popup");

    SUBCASE("accepts")
    {
        test.Tap("AcceptButton");
        // The second tap on the same button and the one on its neighbour must both go unheard,
        // which leaves a single answer in the list.
        test.Tap("AcceptButton");
        test.Tap("DeclineButton");
        CHECK(answers == std::vector{true});
    }
    SUBCASE("declines")
    {
        test.Tap("DeclineButton");
        CHECK(answers == std::vector{false});
    }
    test.Run(0.5);
    CHECK(test.Table.IsGameOnTop());
    // The game's own row, at 0 under the card, has to be back once the pop-up has gone.
    CHECK(row.Opacity() == 1);
}

TEST_CASE("Popups: nobody is asked about a double who can't see the board")
{
    PopupsTest test;
    test.Windows->OpenWith<AreYouSureWindowController>(
        AreYouSureWindowSettings::CreateNewGameSettings({}), true);
    test.Run(1);
    // Asked while another pop-up is on top. The question must neither cover it nor get lost: it
    // waits, and comes up after the cancel.
    test.Table.OpenDoubleScore({2, game::PlayerTypes::Bot, test.BotAnswer}, [](bool) {});
    test.Run(1);
    CHECK(test.Top() == "are_you_sure_popup");
    test.Tap("CancelButton");
    test.Run(1);
    CHECK(test.Top() == "double_score_popup");
}

TEST_CASE("Popups: the computer's answer to a double has to be seen")
{
    for (const bool isAccepted : {true, false})
    {
        CAPTURE(isAccepted);
        PopupsTest test;
        std::vector<bool> answers;
        test.Table.OpenDoubleScore(
            {2, game::PlayerTypes::User, test.BotAnswer}, [&](bool answer) { answers.push_back(answer); });
        test.Run(1);
        test.Tap("ContinueButton");
        // The computer hasn't answered yet, so a tap on Continue must not end the pop-up.
        CHECK(answers.empty());

        test.BotAnswer.Raise(isAccepted);
        // At 0.2 s after the answer a tap is still too early. The next Run brings it to 0.6 s,
        // when the sign is up and the tap counts.
        test.Run(0.2);
        test.Tap("ContinueButton");
        CHECK(answers.empty());
        test.Run(0.4);
        CHECK(test.Find("AnswerSign/Accepted").IsActive() == isAccepted);
        CHECK(test.Find("AnswerSign/Declined").IsActive() == !isAccepted);
        test.Tap("ContinueButton");
        CHECK(answers == std::vector{isAccepted});

        test.Run(1);
        // Opened a second time, the window has to start from the waiting sign and not from the
        // last answer.
        test.Table.OpenDoubleScore({4, game::PlayerTypes::User, test.BotAnswer}, [](bool) {});
        test.Run(1);
        CHECK(test.Find("AnswerSign/Waiting").IsActive());
    }
}

TEST_CASE("Popups: the game begins when the introduction has gone")
{
    PopupsTest test;
    int closed = 0;
    test.Table.OpenIntro([&] { ++closed; });
    test.Run(1);
    CHECK(test.Top() == "intro_popup");
    CHECK(closed == 0);
    test.Tap("ContinueButton");
    test.Run(1);
    CHECK(closed == 1);
    // Another window comes and goes after the introduction. Its closing must not call the
    // introduction's callback again, so the count stays at 1.
    test.Table.OpenDoubleScore({2, game::PlayerTypes::User, test.BotAnswer}, [](bool) {});
    test.Windows->Back();
    CHECK(closed == 1);
}

TEST_CASE("Popups: one question can give way to the next without a motion")
{
    PopupsTest test;
    int begun = 0;
    const auto ask = [&]
    {
        test.Windows->OpenWith<AreYouSureWindowController>(
            AreYouSureWindowSettings::CreateNewGameSettings([&] { ++begun; }), true);
        test.Run(1);
    };
    ask();
    test.Tap("OkButton");
    // No Run since the tap: the action has run, and the pop-up has already made room.
    CHECK(begun == 1);
    CHECK(test.Top() == "game_screen");
    CHECK_FALSE(test.Find("OkButton").IsActive());

    ask();
    test.Tap("CancelButton");
    // Cancel goes with a motion, so the button is still there right after the tap and gone a
    // second later.
    CHECK(test.Find("OkButton").IsActive());
    test.Run(1);
    CHECK_FALSE(test.Find("OkButton").IsActive());
    CHECK(begun == 1);
}

TEST_CASE("Popups: the end of a game within a match")
{
    struct Case
    {
        std::string_view Name;
        bool IsUserWinner;
        bool HasDoublets;
    };
    // The two cases differ in the winner and in the doublets setting, so each check below is seen
    // both true and false.
    for (const Case& c : {Case{"won", true, true}, Case{"lost", false, false}})
    {
        CAPTURE(c.Name);
        PopupsTest test;
        test.Player.Params.SmartDice().SetIsSmartDiceWidgetEnabled(c.HasDoublets);
        int closed = 0;
        test.Windows->OpenWith<FinishRoundWindowController>(
            FinishRoundWindowSettings{{c.IsUserWinner, 2, false, 4, 1, 3, 3, 1}, [&] { ++closed; }}, true);
        test.Run(1);
        const engine::Object& popup = *test.Windows->GetTop()->GetView();
        CHECK(popup.FindChild("user/IncreasePlate")->IsActive() == c.IsUserWinner);
        CHECK(popup.FindChild("opponent/Crown")->IsActive() == !c.IsUserWinner);
        // The 4 occurs once among the numbers passed in, so another value in its place would show
        // up here.
        CHECK(popup.FindChild("user/Score")->Find<engine::Text>()->GetText() == "4");
        CHECK(popup.FindChild("DoubletsText")->IsActive() == c.HasDoublets);
        test.Tap("ContinueButton");
        // Checked with no Run after the tap, so the window has to close at once.
        CHECK(closed == 1);
        CHECK(test.Top() == "game_screen");
    }
}

TEST_CASE("Popups: one opens on a turned device")
{
    PopupsTest test;
    bool wasOpenBefore = false;
    // doctest runs the body once for each SUBCASE, and the flag carries the choice to the steps
    // shared by both.
    SUBCASE("for the first time") {}
    SUBCASE("again")
    {
        wasOpenBefore = true;
    }
    if (wasOpenBefore)
    {
        test.Table.OpenDoubleScore({2, game::PlayerTypes::Bot, test.BotAnswer}, {});
        test.Run(1);
        test.Tap("AcceptButton");
        test.Run(1);
    }
    // The device turns while the pop-up is closed. In the second case it has been open before the
    // turn and must still come back with its card fully visible.
    test.Turn();
    test.Table.OpenDoubleScore({2, game::PlayerTypes::Bot, test.BotAnswer}, {});
    test.Run(1);
    CHECK(test.Top() == "double_score_popup");
    CHECK(test.Find("AcceptButton").IsActive());
    CHECK(test.Find("Card").Find<engine::CanvasGroup>()->Opacity() == 1);
}

} // namespace table
