/*
 * Plays a stored game for four kinds of player and checks whether a hint is logged once they stay
 * idle. Each case is stored before the game first runs, since the run picks it up from there, then
 * opened with the continue button and left alone. The prompted case goes on to tap the hand, which
 * must log its use and be gone two seconds later.
 */
#include "run/MenuRun.h"
#include "run/StoredGame.h"

namespace table
{

using profile::UserExperienceLevel;

namespace
{

run::StoredGame IdleGame(game::OwnerTypes thrower, UserExperienceLevel level, int gamesCount)
{
    return {"23:2 12:5 7:3 5:5", "0:2 11:5 16:3 18:5", thrower, 3, 1, level, gamesCount};
}

} // namespace

TEST_CASE("InactivityPromptController: a hand helps new players who have touched nothing for a while")
{
    struct Case
    {
        std::string_view Name;
        run::StoredGame Game;
        bool IsPrompted;
    };
    using enum game::OwnerTypes;
    using enum UserExperienceLevel;
    const Case cases[] = {
        {"in their own turn", IdleGame(White, TriedToPlay, 2), true},
        {"not before the throw", IdleGame(Black, TriedToPlay, 2), false},
        {"not in their third game", IdleGame(White, TriedToPlay, 3), false},
        {"not who knows the game", IdleGame(White, Experienced, 1), false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        run::MenuRun game;
        c.Game.Store();
        game.Run(1);
        game.TapAll({"ContinueButton"});
        game.Run(4.5);
        // After 4.5 seconds even the prompted player must have been left in peace; the hint has
        // the 8 seconds after that to come.
        CHECK_FALSE(game.HasLogged("g_hint_add"));
        game.Run(8);
        CHECK(game.HasLogged("g_hint_add") == c.IsPrompted);
        if (!c.IsPrompted) continue;

        for (int moments = 0; moments < 50 && !game.IsReady("HandPivot"); ++moments) // it comes and goes
            game.Run(0.1);
        game.Tap("HandPivot");
        CHECK(game.HasLogged("g_hint_use"));
        game.Run(2);
        CHECK_FALSE(game.IsReady("HandPivot"));
    }
}

} // namespace table
