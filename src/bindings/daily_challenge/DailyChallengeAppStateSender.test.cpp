#include "bindings/daily_challenge/DailyChallengeWrapper.h"
#include "run/MenuRun.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

TEST_CASE("Daily challenge: a message that a day can't be played is over when it has closed")
{
    run::MenuRun game;
    auto& sender = game.Get<DailyChallengeWrapper>().AppStateSender();
    std::string states;
    const auto changed =
        sender.AppPopupStateChanged().Subscribe([&](bool isOpen) { states += isOpen ? "open " : "closed "; });
    sender.RequestLevelStartError(
        modules::daily_challenge::PopupReason::no_content, game.Get<ui::WindowsManager>());
    game.Run(1);
    CHECK(game.TopWindow() == "dc_download_error");
    CHECK(states == "open ");

    SUBCASE("OK")
    {
        game.Tap("FirstButton");
    }
    SUBCASE("back")
    {
        game.Press(engine::Key::Back);
    }
    SUBCASE("help leaves it open")
    {
        game.Tap("SecondButton");
        game.Run(1);
        CHECK(game.HasLogged("ShowHelpCenter"));
        CHECK(states == "open ");
        game.Press(engine::Key::Back);
    }
    game.Run(1);
    CHECK(states == "open closed ");
    CHECK(game.TopWindow() == "main_screen");
}

} // namespace bindings
