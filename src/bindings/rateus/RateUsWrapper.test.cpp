#include "bindings/rateus/RateUsWrapper.h"

#include "platform/Application.h"
#include "profile/RoundSettings.h"
#include "run/MenuRun.h"
#include "run/StoredGame.h"
#include "run/TapPlayer.h"
#include "sound/PlaybackController.h"

namespace bindings
{

namespace
{

using modules::rateus::RateEventType;
using modules::rateus::RateUsController;

/// One throw from the end of a game.
struct RateRun : run::MenuRun
{
    explicit RateRun(std::initializer_list<std::pair<const char*, const char*>> config = {})
    {
        for (const auto& [key, value] : config)
            SetConfig(key, value);
        SetConfig("rate_us_impression", "1,2,3");
        SetConfig("rate_us_days_after_rate", "0");
        Run(0.5);
    }

    void WinGame(int targetPoints)
    {
        run::StoredGame{"-1:14 1:1", "24:14 23:1", game::OwnerTypes::White, 6, 5,
            profile::UserExperienceLevel::Experienced, 5}
            .Store();
        Profile().RoundSettings.TargetPoints = targetPoints;
        Run(0.5);
        Tap("ContinueButton");
        Run(2);
        run::TapPlayer(*this).PlayUntil([this] { return TopWindow() != "game_screen"; });
    }
    RateUsController& RateUs() const { return Get<RateUsController>(); }
};

} // namespace

TEST_CASE("RateUs: the question comes after a match, and what the player writes becomes a ticket")
{
    RateRun game;
    game.WinGame(1);
    game.Run(1);
    CHECK(game.TopWindow() == "win_screen"); // the win is enjoyed first
    game.Run(2);
    REQUIRE(game.TopWindow() == "rate_us_filtered");
    game.Press(engine::Key::Back); // is no answer
    game.Run(1);
    game.Tap("FewStarsButton");
    CHECK(sound::PlaybackController::GetPlayingSounds("rate_us_click") == 1);
    game.Run(0.6);
    REQUIRE(game.TopWindow() == "rate_us_feedback");
    CHECK_FALSE(game.IsReady("SendButton"));
    game.Tap("Field");
    game.Run(0.5);
    game.Type("More");
    game.TapAll({"Key_Enter", "Key_x", "Key_Backspace", "Key_y"});
    game.Type("ฉันع!");
    game.Tap("SendButton"); // which the keyboard doesn't take away from below the finger
    game.Run(1);
    CHECK(game.HasLogged("More y!)"));
    CHECK(game.TopWindow() == "win_screen");
    game.RateUs().OpenFeedbackWindow();
    game.Run(1);
    CHECK_FALSE(game.IsReady("SendButton")); // the next letter is another one
    game.TapAll({"CancelButton"});
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("RateUs: between two games the next one begins in every mode, once the question is answered")
{
    struct Case
    {
        const char* Mode;
        std::string_view Window;
        const char* Button;
    };
    const Case cases[] = {
        {"0", "", ""},
        {"1", "rate_us", "NoButton"},
        {"2", "rate_us_filtered", "CloseButton"},
        {"3", "rate_us_filtered", "CloseButton"},
        {"4", "", ""},
    };
    for (const Case& c : cases)
    {
        CAPTURE(std::string_view(c.Mode));
        RateRun game({{"rate_us_custom_ui", c.Mode}});
        game.WinGame(5);
        REQUIRE(game.TopWindow() == "finish_round_popup");
        game.Run(1);
        game.Tap("ContinueButton");
        game.Run(1);
        if (!c.Window.empty())
        {
            CHECK(game.TopWindow() == c.Window);
            game.Run(3);
            CHECK(game.TopWindow() == c.Window); // it waits
            game.Tap(c.Button);
        }
        game.Run(3);
        CHECK(game.HasLogged("ShowRateUsDialog") == c.Window.empty());
        CHECK(game.TopWindow() == "game_screen");
        CHECK(game.HasLogged(R"("action":"new_game")"));
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("RateUs: who has said no isn't asked again so soon, not even after a restart")
{
    RateRun game({{"rate_us_interval", "10"}});
    game.SetConfig("rate_us_impression", "1");
    game.WinGame(1);
    game.Run(3);
    game.TapAll({"CloseButton"});
    game.BeginIn("Menu");
    game.Run(2);
    auto& logic = game.RateUs().Logic;
    CHECK(logic.SuccessCounter() == 1);
    for (int wins = 2; wins < 11; ++wins)
    {
        logic.RegisterEvent(RateEventType::Success);
        logic.ClearCachedResponse();
        CHECK_FALSE(logic.NeedShowRateUs().Result);
    }
    logic.RegisterEvent(RateEventType::Success);
    logic.ClearCachedResponse();
    CHECK(logic.NeedShowRateUs().Result);
}

TEST_CASE("RateUs: who has rated isn't asked again, nor who has no connection")
{
    RateRun game;
    auto& logic = game.RateUs().Logic;
    platform::Application::Current().SetNetwork(false);
    logic.RegisterEvent(RateEventType::Success);
    CHECK_FALSE(logic.NeedShowRateUs().Result);
    platform::Application::Current().SetNetwork(true);
    CHECK_FALSE(logic.NeedShowRateUs().Result); // the answer is kept
    logic.ClearCachedResponse();
    CHECK(logic.NeedShowRateUs().Result);

    logic.SetAsRated();
    game.BeginIn("Menu");
    game.Run(2);
    game.RateUs().Logic.RegisterEvent(RateEventType::Success);
    CHECK(game.RateUs().Logic.SuccessCounter() == 2);
    CHECK_FALSE(game.RateUs().Logic.NeedShowRateUs().Result);
}

TEST_CASE("RateUs: its own texts come in each language of the game")
{
    struct Case
    {
        std::string Language;
        std::string_view Ending;
    };
    const Case cases[] = {{"en", "help others find us."}, {"de", "anderen, uns zu finden."},
        {"pt-BR", "outros a nos achar."}, {"zh-Hans", "更多人找到我们。"}, {"th", "ช่วยให้คนอื่นเจอเรา"},
        {"ar", "على الوصول إلينا."}};
    for (const Case& c : cases)
    {
        CAPTURE(c.Language);
        run::MenuRun game({.Language = c.Language});
        game.Run(2);
        game.Get<RateUsController>().ShowRateDialogForced({});
        game.Run(1);
        CHECK(game.TopWindow() == "rate_us_filtered");
        CHECK(game.TextOf("Description").ends_with(c.Ending));
        CHECK(game.TakeErrors().empty());
    }
}

} // namespace bindings
