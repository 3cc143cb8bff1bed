#include "game/GameModeController.h"
#include "localization/TextOf.h"
#include "run/MenuRun.h"
#include "run/StoredGame.h"
#include "table/hints/TooltipController.h"

namespace table
{

namespace
{

using enum game::OwnerTypes;
using profile::UserExperienceLevel;

constexpr const char* StartWhite = "23:2 12:5 7:3 5:5";
constexpr const char* StartBlack = "0:2 11:5 16:3 18:5";

struct SituationCase
{
    std::string_view Name;
    run::StoredGame Game;
    std::vector<std::string_view> Taps;
    std::string_view TextKey;
    /// Where that is written.
    std::string_view Place = "PopoverText";
    bool IsExplainedOnce = true;
    double SecondsToWait = 0;
};

std::string ShownText(run::HeadlessGame& game, std::string_view place)
{
    try
    {
        return game.TextOf(place);
    }
    catch (const std::exception&)
    {
        return "";
    }
}

void PlayTo(run::MenuRun& game, const SituationCase& c)
{
    c.Game.Store();
    game.Run(1);
    game.TapAll({"ContinueButton"});
    game.Run(3.5);
    for (const std::string_view tap : c.Taps)
        game.TapAll({tap});
    game.Run(c.SecondsToWait);
}

} // namespace

TEST_CASE("GameSituations: each rule is explained when it comes up, and most of them once")
{
    const auto experienced = UserExperienceLevel::Experienced, never = UserExperienceLevel::NeverPlayed;
    const SituationCase cases[] = {
        {"a first checker on the bar", {"24:1 12:5 7:4 5:5", StartBlack, White, 3, 1}, {},
            "onboarding_game_situations_2", "TooltipText"},
        {"no way in from the bar", {"24:1 12:5 7:4 5:5", "18:5 19:2 20:2 21:2 22:2 23:2", White, 3, 1}, {},
            "onboarding_game_situations_3"},
        {"a tap on a blocked point", {StartWhite, "0:2 11:5 16:3 18:3 4:2", White, 3, 1, experienced},
            {"Point7", "Point4"}, "onboarding_game_situations_4", "PopoverText", false},
        {"a tap on a point behind blocked ones",
            {StartWhite, "6:2 4:2 11:5 16:3 18:3", White, 3, 1, experienced, 5}, {"Point7", "Point3"},
            "onboarding_game_situations_5", "PopoverText", false},
        {"one die without a move", {"23:1 5:14", "17:2 16:2 18:3 19:3 21:1 0:2 4:2", White, 6, 1}, {},
            "onboarding_game_situations_6", "TooltipText"},
        {"no move at all", {"12:5 23:10", "6:2 7:2 17:2 18:2 0:7", White, 6, 5}, {},
            "onboarding_game_situations_7"},
        {"a home that has closed again", {"0:1 1:2 2:5 3:7", "0:0 -1:1 18:5 19:9", Black, 1, 2}, {},
            "onboarding_game_situations_8", "PopoverText", true, 4},
        {"the user wins a gammon", {"0:1 -1:14", "11:5 12:10", White, 3, 1}, {"Point0", "Home"},
            "onboarding_game_situations_9_2"},
        {"the opponent wins a gammon", {"12:15", "23:1 24:14", Black, 3, 1}, {},
            "onboarding_game_situations_9_1"},
        {"the user wins a backgammon", {"0:1 -1:14", "11:5 12:8 3:2", White, 3, 1}, {"Point0", "Home"},
            "onboarding_game_situations_10_2"},
        {"the opponent wins a backgammon", {"20:2 12:13", "23:1 24:14", Black, 3, 1}, {},
            "onboarding_game_situations_10_1"},
        {"a checker that is too near", {"5:3 2:5 1:7", "18:5 19:10", White, 5, 4, experienced}, {"Point2"},
            "onboarding_game_situations_11", "TooltipText", false},
        {"another one while a checker waits on the bar",
            {"24:1 12:5 7:4 5:5", StartBlack, White, 3, 1, experienced}, {"Point12"},
            "onboarding_game_situations_12", "TooltipText", false},
        {"two dice for one checker", {StartWhite, StartBlack, White, 3, 1, never, 3}, {"Point7"},
            "onboarding_game_situations_13"},
        {"a checker at home, and others not", {"12:1 2:7 1:7", "18:5 19:10", White, 4, 3}, {"Point2"},
            "onboarding_game_situations_14", "TooltipText", false},
        {"all checkers are home", {"6:1 5:14", "18:5 19:10", White, 2, 1}, {"Point6", "Point5"},
            "game_screen_tooltip_7", "TooltipText", true, 2},
    };
    for (const SituationCase& c : cases)
    {
        CAPTURE(c.Name);
        run::MenuRun game;
        PlayTo(game, c);
        const std::string text = localization::TextOf(c.TextKey);
        CHECK(ShownText(game, c.Place) == text);
        const bool isTip = c.Place == "TooltipText";
        CHECK(ShownText(game, isTip ? "PopoverText" : "TooltipText") == ""); // one at a time
        PlayTo(game, c);
        CHECK((ShownText(game, c.Place) == text) == !c.IsExplainedOnce);
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("GameSituations: a tip about a checker leaves the dice to be read, also above a high stack")
{
    for (const engine::Device& device : {engine::Device::Phone(), engine::Device::Tablet()})
        for (const std::string_view white : {"5:8 2:7", "5:2 2:13"})
        {
            CAPTURE(device.Name);
            CAPTURE(white);
            run::MenuRun game({.Device = device});
            PlayTo(game, {"", {std::string(white), "18:5 19:10", White, 5, 4}, {"Point2"}, ""});
            REQUIRE(ShownText(game, "TooltipText") == localization::TextOf("onboarding_game_situations_11"));
            engine::Scenes& scenes = game.Running().Scenes();
            const auto rectOf = [](const engine::Object& object)
            {
                const auto corners = object.Place().WorldCorners();
                return engine::Rect::Between(corners[0], corners[2]);
            };
            const engine::Rect tip =
                rectOf(*scenes.FindComponent<TooltipController>()->Owner().FindChild("TooltipPanel"));
            for (const int dice : {0, 1})
                CHECK_FALSE(
                    rectOf(scenes.FindComponent<BoardView>()->Dice(White, dice).Owner()).Overlaps(tip));
        }
}

TEST_CASE("GameSituations: the home is the user's own, whatever colour they play")
{
    run::MenuRun game;
    run::StoredGame{"24:1 5:5 4:9", "23:1 22:2 21:5 20:7", White, 1, 2, UserExperienceLevel::NeverPlayed, 2}
        .Store();
    game.Run(1);
    auto data = std::make_shared<game::DefaultGameData>();
    data->UserColor = Black;
    game.Get<game::GameModeController>().StartGame(data);
    game.Run(8);
    CHECK(ShownText(game, "PopoverText") == localization::TextOf("onboarding_game_situations_8"));
    CHECK(game.TakeErrors().empty());
}

} // namespace table
