/*
 * Tries the board's parts in an opened game window: tests give orders to checkers, dice, throws
 * and messages, then check places, times and the order of callbacks. BoardTest writes taps,
 * landings and noted callbacks as words into one string, Happened. A test lets time pass with Run
 * or SecondsUntil and reads the string with TakeHappened, which also empties it, so the next check
 * sees only what came afterwards. The vibration test needs no board and uses a menu run instead.
 */
#include "table/board/BoardView.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/input/Input.h"
#include "profile/GameSettings.h"
#include "run/MenuRun.h"
#include "table/TableRun.h"
#include "table/window/GameWindowController.h"
#include "table/window/IntroWindowController.h"

namespace table
{

namespace
{

using engine::Vector2;
using engine::Vector3;
using game::DiceStates;
using game::Motion;
using game::OwnerTypes;
using enum game::OwnerTypes;

/// The board in the game's window, with nobody who plays.
struct BoardTest : TableRun
{
    explicit BoardTest(BoardViewSettings settings = {}, engine::Device device = engine::Device::Phone())
        : TableRun(std::move(device))
    {
        View = &Windows->OpenWith<GameWindowController>(GameWindowSettings()).View();
        Board = &View->Board().MakeBoard(settings);
        m_tapped = Board->HolderTapped().Subscribe(
            [this](std::optional<int> id) { Happened += id ? fmt::format("tap {} ", *id) : "tap beside "; });
        m_landed = Board->CheckerLanded().Subscribe([this](OwnerTypes) { Happened += "landed "; });
        // Lets a second pass first, so that the opening of the window doesn't mix with what a test
        // taps or measures.
        Run(1);
    }

    /// In canvas units from the upper left corner.
    void Tap(Vector2 place)
    {
        auto& host = Player.Run.Host.Running;
        const auto& screen = host.State<engine::Screen>();
        const Vector2 pixels = place * screen.PixelsPerUnit();
        // Input counts pixels from the bottom, the canvas from the top. With two pixels to a unit
        // and a screen 1000 pixels high, {30, 313} is pressed at {60, 374}.
        host.State<engine::Input>().Press(0, {pixels.X, screen.Height() - pixels.Y});
        // Press and release need frames of their own to be noticed one after the other.
        Player.Run.Host.Frames();
        host.State<engine::Input>().Release(0, {pixels.X, screen.Height() - pixels.Y});
        Player.Run.Host.Frames();
    }
    std::string TakeHappened() { return std::exchange(Happened, {}); }
    auto Note(std::string what)
    {
        return [this, what = std::move(what)] { Happened += what + " "; };
    }
    /// Seconds until it happens, checked in every frame.
    double SecondsUntil(std::string_view what)
    {
        // Gives up after 1000 frames, which is 15.625 seconds at 64 frames a second. The word
        // stays in Happened, so a second wait for it returns 0 unless it was taken in between.
        int frames = 0;
        for (; Happened.find(what) == std::string::npos && frames < 1000; ++frames)
            Player.Run.Host.Frames();
        return frames / 64.;
    }

    GameWindowView* View;
    BoardView* Board;
    std::string Happened;

private:
    // Declared after Happened and so destroyed before it, since the handlers write into that
    // string.
    engine::Subscription m_tapped;
    engine::Subscription m_landed;
};

// Depth has the tighter limit because neighbours in a stack differ by only 0.01 in Z, which the
// limit for X and Y would hardly tell apart.
bool IsNear(Vector3 a, Vector3 b)
{
    return (a - b).XY().Length() < 0.01f && std::abs(a.Z - b.Z) < 0.0001f;
}

// A point of the board with no station, home or die, where a tap counts as beside everything.
const Vector2 BesideAll{30, 313};

} // namespace

TEST_CASE("BoardView: each side finds its own half below")
{
    for (const OwnerTypes user : {White, Black})
    {
        CAPTURE(int(user));
        BoardTest test({.UserColor = user});
        const auto place = [&](const engine::Component& view) { return view.Place().LocalPosition(); };
        const bool isWhite = user == White;
        // Ids count from White's side, so station 0 lies below for White and above for Black.
        CHECK(test.Board->Station(0).IsBottom() == isWhite);
        CHECK(test.Board->Station(12).IsBottom() != isWhite);
        CHECK(place(test.Board->Station(isWhite ? 0 : 23)).X > 100);
        CHECK(place(test.Board->Station(isWhite ? 0 : 23)).Y < 0);
        CHECK(place(test.Board->Bar(user)).Y < place(test.Board->Bar(GetOppositeOwnerType(user))).Y);
        CHECK(place(test.Board->Home(user)).Y < place(test.Board->Home(GetOppositeOwnerType(user))).Y);

        test.Tap({320, 430}); // lower right
        // The same spot on the screen is the layout's place 0 in both cases; only its id changes
        // with the user's colour.
        CHECK(test.TakeHappened() == (isWhite ? "tap 0 " : "tap 23 "));
    }
}

TEST_CASE("StationView: checkers share the room from the fourth on")
{
    BoardTest test;
    StationView& top = test.Board->Station(12);
    StationView& bottom = test.Board->Station(11);
    const Vector3 first = top.SpotPosition(1), lowest = bottom.SpotPosition(1);
    struct Case
    {
        int Count;
        float LastY, CircleY; ///< downwards from the first
    };
    // Up to four checkers lie 25 apart, so the third is 50 from the first and the fourth 75. From
    // then on the last one stays at 75 and the others move closer. The circle lies 25 beyond the
    // last checker, except on an empty station, where it takes the first spot.
    for (const auto& [count, lastY, circleY] : {Case{0, 0, 0}, Case{1, 0, 25}, Case{3, 50, 75},
             Case{4, 75, 100}, Case{5, 75, 100}, Case{15, 75, 100}})
    {
        CAPTURE(count);
        // Each further checker goes 0.01 down in Z, so fifteen end at -0.14. The lower limit of 0
        // keeps an empty station from coming out at +0.01.
        const float depth = -0.01f * float(std::max(count - 1, 0));
        CHECK(IsNear(top.SpotPosition(count), first + Vector3(0, -lastY, depth)));
        CHECK(IsNear(top.GetCirclePosition(count), first + Vector3(0, -circleY, depth)));
        // The lower row grows upwards, so only the sign of Y changes.
        CHECK(IsNear(bottom.SpotPosition(count), lowest + Vector3(0, lastY, depth)));
    }
}

TEST_CASE("CheckerView: a second order lets the first one land at once")
{
    BoardTest test;
    CheckerView& checker = test.Board->Checker(White, 0);
    checker.MoveToPosition({0, 0}, test.Note("put"), Motion::Instant);
    // An instant move calls back before it returns and raises no landing, or "landed" would stand
    // here too.
    CHECK(test.TakeHappened() == "put ");

    checker.MoveToPosition({0, 52}, test.Note("first"), Motion::Animated);
    CHECK(test.TakeHappened().empty());
    CHECK(test.Board->IsAnyCheckerMoving());
    test.Run(0.05);
    checker.MoveToPosition({52, 52}, test.Note("second"), Motion::Animated);
    // The first order is finished within the second call: its callback comes first, then its
    // landing. The flag stays set because the second movement has already begun.
    CHECK(test.TakeHappened() == "first landed ");
    CHECK(test.Board->IsAnyCheckerMoving());
    CHECK(test.SecondsUntil("landed") == doctest::Approx(0.1).epsilon(0.2));
    CHECK(test.TakeHappened() == "second landed ");
    CHECK(IsNear(checker.Place().LocalPosition(), {52, 52}));

    // The checker already lies at its target, so the minimum time alone makes this move last half
    // a second.
    checker.SetMinAnimationTime(0.5f);
    checker.MoveToPosition({52, 52}, test.Note("stayed"), Motion::Animated);
    CHECK(test.SecondsUntil("stayed landed") == doctest::Approx(0.5).epsilon(0.05));
}

TEST_CASE("CheckerView: taken back from a home, it lies flat from the start")
{
    BoardTest test;
    CheckerView& checker = test.Board->Checker(White, 0);
    checker.MoveToPosition(
        {0, 0}, [] {}, Motion::Instant);
    const engine::Placement& picture = checker.Owner().FindChild("Picture")->Place();
    const Vector2 flat = picture.Size();
    checker.SetCheckerLocation(game::CheckerLocation::Home);
    // In a home the picture is lower than when the checker lies flat.
    CHECK(picture.Size().Y < flat.Y);
    checker.MoveToPosition(
        {0, 100}, [] {}, Motion::Animated);
    // Compared without a frame in between: the picture must be flat when the way begins, not only
    // on landing.
    CHECK(picture.Size() == flat);
}

TEST_CASE("CheckerView: taken off the board on its way, it calls nobody")
{
    BoardTest test;
    CheckerView& checker = test.Board->Checker(White, 0);
    checker.MoveToPosition({0, 100}, test.Note("never"), Motion::Animated);
    test.Run(0.05);
    checker.Remove();
    // Remove must clear the shared flag as well, because taps are ignored as long as a checker
    // counts as moving.
    CHECK_FALSE(test.Board->IsAnyCheckerMoving());
    test.Run(1);
    CHECK(test.TakeHappened().empty());
}

TEST_CASE("CheckerView: keeps its way on a board that moves, and is seen on its way to a new place")
{
    BoardTest test;
    CheckerView& checker = test.Board->Checker(White, 0);
    const engine::Placement& picture = checker.Owner().FindChild("Picture")->Place();
    // Measures the picture against the board and not the checker's own place, because the two can
    // differ on the way.
    const auto seenAt = [&] { return picture.Position().XY() - test.Board->Place().Position().XY(); };
    checker.MoveToPosition(
        {0, 0}, [] {}, Motion::Instant);
    checker.MoveToPosition(
        {0, 100}, [] {}, Motion::Animated);
    test.Run(0.05);
    test.View->Board().BoardPlace().Place().SetAnchoredPosition({0, 30}); // the banner comes
    test.SecondsUntil("landed");
    // The board moved up by 30 halfway, yet the picture has to end at 100 above the board's
    // origin, neither 70 nor 130.
    CHECK((seenAt() - Vector2{0, 100}).Length() < 0.01f);

    checker.SetPosition({0, 81});
    CHECK(IsNear(checker.Place().LocalPosition(), {0, 81}));
    // SetPosition moves the checker to 81 at once, while its picture still stands at 100 and
    // catches up within 0.13 seconds.
    CHECK(seenAt().Y == doctest::Approx(100));
    test.Run(0.13);
    CHECK(seenAt().Y == doctest::Approx(81));
}

TEST_CASE("BoardView: what a hint lifts lies above the dim layer, until it is put back")
{
    BoardTest test({.IsNewOnboardingEnabled = true});
    engine::Object& layer = test.Windows->Owner().AddChild("Dim");
    auto& background = layer.Add<engine::Canvas>();
    // High enough to cover the parts at rest, so each of them starts below the layer.
    background.SetOrder(20);
    layer.Add<engine::Image>();

    BoardView& board = *test.Board;
    board.Checker(White, 0).MoveToPosition(
        {0, 0}, [] {}, Motion::Instant);
    // The parts are put into states in which they draw something, since the count below needs at
    // least one painted item from each.
    board.Dice(Black, 0).SetState(DiceStates::CanNotUse, Motion::Instant);
    board.Station(3).SetState(game::StationStates::PossibleMove, 1);
    board.Home(White).SetCheckersLeftToOpen(5, 15, false);
    board.Home(White).Highlight(true, 3);
    test.View->SetNewOnboardingEnabled(true);
    UiBoardButton& button = test.View->EndTurnButton();
    button.Show(true);

    struct Case
    {
        std::string_view Name;
        IElementAboveBackground& Element;
        std::vector<const engine::Object*> Parts;
    };
    // The home has two parts, its view on the board and its tray in the window, and both must rise
    // together.
    const Case cases[] = {
        {"checker", board.Checker(White, 0), {&board.Checker(White, 0).Owner()}},
        {"die", board.Dice(Black, 0), {&board.Dice(Black, 0).Owner()}},
        {"circle", board.Station(3), {&board.Station(3).Owner()}},
        {"home", board.Home(White), {&board.Home(White).Owner(), &test.View->Board().UserHome().Owner()}},
        {"indicator", test.View->Board().UserHomeIndicator(),
            {&test.View->Board().UserHomeIndicator().Owner()}},
        {"button", button, {&button.Owner()}},
    };
    // Walks through everything in painting order. A part's items count as below until the dim
    // layer's own image turns up, and as above after it. An item belongs to a part if it sits on
    // that object or anywhere beneath it.
    const auto countAbove = [&](const Case& c)
    {
        engine::PaintOrder list;
        list.Collect(test.Player.Run.Host.Running.Scenes().Roots());
        std::pair<int, int> belowAndAbove;
        bool isAbove = false;
        for (const engine::PaintOrder::Item& item : list.Items())
        {
            const engine::Object& object = item.What->Owner();
            if (&object == &layer) isAbove = true;
            if (std::ranges::any_of(c.Parts,
                    [&](const engine::Object* part) { return &object == part || object.IsBelow(*part); }))
                ++(isAbove ? belowAndAbove.second : belowAndAbove.first);
        }
        return belowAndAbove;
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto [parts, none] = countAbove(c);
        CHECK(parts > 0);
        CHECK(none == 0);
        // Called twice because a repeated lift must not overwrite the remembered state: a single
        // return still has to bring the part back.
        c.Element.MoveAboveBackground(background);
        c.Element.MoveAboveBackground(background);
        // A part with three painted items goes from {3, 0} to {0, 3} here and back to {3, 0}
        // below.
        CHECK(countAbove(c) == std::pair(0, parts));
        c.Element.MoveToInitialState();
        CHECK(countAbove(c) == std::pair(parts, 0));
    }
}

TEST_CASE("InputController: what a tap on the board reaches")
{
    BoardTest test;
    test.Tap(BesideAll);
    CHECK(test.TakeHappened() == "tap beside ");
    test.Tap({357, 400});
    // A home answers with an id outside the stations' 0 to 23.
    CHECK(test.TakeHappened() == "tap -1 ");

    DiceView& dice = test.Board->Dice(White, 0);
    const Vector2 onDice{236, 313};
    test.Tap(onDice);
    // A die that hasn't been given a state lets the tap through, so it counts as beside
    // everything.
    CHECK(test.TakeHappened() == "tap beside ");
    dice.SetState(DiceStates::Active, Motion::Instant);
    test.Tap(onDice);
    // An active die takes the tap for itself, and the board reports no holder.
    CHECK(test.TakeHappened().empty());

    CheckerView& checker = test.Board->Checker(White, 0);
    checker.MoveToPosition(
        {0, 100}, [] {}, Motion::Animated);
    test.Tap(BesideAll);
    // While a checker is on its way, even a tap beside everything raises nothing.
    CHECK(test.TakeHappened().empty());
    test.SecondsUntil("landed");
    // Throws away the landing's word, so that the next check sees the tap alone.
    test.TakeHappened();
    test.Tap(BesideAll);
    CHECK(test.TakeHappened() == "tap beside ");
}

TEST_CASE("InputController: waits while another window is open")
{
    BoardTest test;
    test.Windows->Open<IntroWindowController>(true);
    test.Run(1);
    test.Tap(BesideAll);
    // The same spot would give "tap beside" if the game's window were on top, as the end of this
    // test shows.
    CHECK(test.TakeHappened().empty());

    test.Windows->Back();
    test.Run(1);
    test.Tap(BesideAll);
    CHECK(test.TakeHappened() == "tap beside ");
}

TEST_CASE("BoardView: a doublet becomes four dice in two rows, and the next throw two again")
{
    BoardTest test;
    // Measured from the centre of the pivot of dice 0, so a single row lies at 0 and two rows lie
    // evenly above and below it.
    const auto heightOf = [&](int dice)
    {
        return test.Board->Dice(White, dice).Place().LocalPosition().Y -
               test.Board->Dice(White, 0).Pivot().Centre().Y;
    };
    test.Board->PlayDoublet(White, test.Note("split"));
    CHECK(test.SecondsUntil("split") == doctest::Approx(0.66).epsilon(0.05));
    // Dice 0 and 1 form the lower row and 2 and 3 the upper one, 42 units apart.
    for (const auto& [dice, height] : {std::pair(0, -21.f), {1, -21.f}, {2, 21.f}, {3, 21.f}})
        CHECK(heightOf(dice) == doctest::Approx(height));

    test.Board->PlayThrow(White, game::DiceTypes::Double, false, {[] {}, [] {}, test.Note("thrown")});
    test.SecondsUntil("thrown");
    // The throw has to undo the split: dice 0 is back at the middle height, not at -21.
    CHECK(heightOf(0) == 0);
}

TEST_CASE("BoardView: a throw shows its dice when the film is over")
{
    BoardTest test({.IsRollButtonEnabled = true});
    struct Case
    {
        std::string_view Name;
        OwnerTypes Owner;
        bool IsFirst;
        double Delay;
    };
    // The roll button is enabled in all three cases, but only the user's later throw gets the
    // longer delay.
    for (const Case& c : {Case{"rolled by the user", White, false, 0.2},
             Case{"for the first move", White, true, 0.1}, Case{"of the opponent", Black, false, 0.1}})
    {
        CAPTURE(c.Name);
        test.Board->PlayThrow(c.Owner, game::DiceTypes::Double, c.IsFirst,
            {test.Note("start"), test.Note("dices"), test.Note("end")});
        CHECK(test.SecondsUntil("start") == doctest::Approx(c.Delay).epsilon(0.2));
        // Each wait counts from its own beginning, so this is the time from "start" to "dices"
        // without the delay.
        CHECK(test.SecondsUntil("dices") == doctest::Approx(0.5).epsilon(0.05));
        CHECK(test.TakeHappened() == "start dices ");
        // The end follows one frame after the dice, not together with them, which is why the check
        // above finds only two words.
        test.Player.Run.Host.Frames();
        CHECK(test.TakeHappened() == "end ");
    }
}

TEST_CASE("BoardView: a throw waits for what has to be shown before it")
{
    BoardTest test;
    DiceSpriteAnimation& film = test.Board->Throw(White);
    // The film is locked from within its own event, just before it would play. The subscription is
    // kept in a variable so that it lasts through the test.
    const auto locking = film.BeforePlay.Subscribe([&] { film.SetIsLocked(true); });
    test.Board->PlayThrow(White, game::DiceTypes::Double, false, {test.Note("start"), [] {}, [] {}});
    test.Run(3);
    CHECK(test.TakeHappened().empty());
    film.SetIsLocked(false);
    // The usual delay begins when the lock is lifted; the three seconds spent waiting don't count
    // towards it.
    CHECK(test.SecondsUntil("start") == doctest::Approx(0.1).epsilon(0.2));
}

TEST_CASE("NoPossibleTurnsHandler: a second message cuts the first one off")
{
    BoardTest test;
    NoPossibleTurnsHandler& message = test.Board->NoPossibleTurns();
    const engine::Subscription hiding = message.OnBeforeHide().Subscribe(test.Note("hiding"));
    message.PlayAnimation(false, test.Note("first"));
    test.Run(0.5);
    message.PlayAnimation(false, test.Note("second"));
    // Counted from the second message, as if the first half second had never been: 1.4 seconds
    // until hiding starts, then 0.2 until the callback.
    CHECK(test.SecondsUntil("hiding") == doctest::Approx(1.4).epsilon(0.05));
    CHECK(test.SecondsUntil("second") == doctest::Approx(0.2).epsilon(0.05));
    // The callback of the message that was cut off is dropped, and hiding is announced once, not
    // twice.
    CHECK(test.TakeHappened() == "hiding second ");
}

TEST_CASE("NoPossibleTurnsHandler: callers show it as long as they like")
{
    BoardTest test;
    NoPossibleTurnsHandler& message = test.Board->NoPossibleTurns();
    message.PlayAnimation(false, test.Note("played"));
    test.Run(0.1);
    message.ShowText(true);
    const engine::Placement& text = message.Owner().FindBelow<engine::Text>()->Place();
    // ShowText stops the animation that is still running, so the text has its full size at once.
    CHECK(text.Scale().X == 1);
    // Longer than a whole message lasts, to show that nothing hides the text until the caller
    // does.
    test.Run(5);
    CHECK(message.IsShowing());
    message.ShowText(false);
    CHECK_FALSE(message.IsShowing());
    // Taking over by hand also drops the callback of the animation.
    CHECK(test.TakeHappened().empty());
}

TEST_CASE("NoPossibleTurnsHandler: a caller lets the phone vibrate with it")
{
    run::MenuRun game;
    // Set by the test itself, so that the result doesn't hang on the profile's default.
    game.Profile().GameSettings.IsVibrationsEnabled = true;
    NoPossibleTurnsHandler::PlayVibration();
    CHECK(game.HasLogged("Haptics.Play(Failure)"));
}

} // namespace table
