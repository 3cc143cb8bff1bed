#include "run/WindowEvents.h"

#include "core/di/ProjectContext.h"
#include "engine/Screen.h"
#include "engine/draw/Renderer.h"
#include "modules/rateus/RateUsController.h"
#include "run/TapPlayer.h"
#include "table/window/UiBoardPlace.h"

#include <SDL.h>
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include <numeric>

namespace run
{

namespace
{

/// The game in a window of a desktop, played with the mouse.
class MouseGame final : public HeadlessGame
{
public:
    using HeadlessGame::HeadlessGame;

    static void OpenFeedback() { core::Need<modules::rateus::RateUsController>().OpenFeedbackWindow(); }
    void DragCorner(engine::Vector2 size)
    {
        SDL_SetWindowSize(m_window.Handle(), int(size.X), int(size.Y));
        m_events.Take();
        Run(0.1);
    }
    /// In units of which an upright phone's screen always fits into the window.
    double BoardWidth()
    {
        const auto corners = Running().Scenes().FindComponent<table::UiBoardPlace>()->Place().WorldCorners();
        return corners[2].X - corners[1].X;
    }
    void Press(SDL_Keycode key, int modifiers = KMOD_NONE)
    {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = key;
        event.key.keysym.mod = Uint16(modifiers);
        Push(event);
    }
    void Write(const char* text)
    {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        SDL_strlcpy(event.text.text, text, sizeof(event.text.text));
        Push(event);
    }
    void Compose(const char* text)
    {
        SDL_Event event{};
        event.type = SDL_TEXTEDITING_EXT;
        event.editExt.text = SDL_strdup(text);
        Push(event);
    }

private:
    void Push(SDL_Event event)
    {
        m_events.Take(); // follows what is selected
        SDL_PushEvent(&event);
        m_events.Take();
        Run(0.02);
    }
    void SetFingerDown(engine::Vector2 pixels) override { Push(SDL_MOUSEBUTTONDOWN, pixels); }
    void LiftFinger(engine::Vector2 pixels) override { Push(SDL_MOUSEBUTTONUP, pixels); }
    void MoveFinger(engine::Vector2 pixels) override { Push(SDL_MOUSEMOTION, pixels); }

    void Push(SDL_EventType what, engine::Vector2 pixels)
    {
        const auto& screen = Running().State<engine::Screen>();
        const engine::Vector2 window = m_window.Size();
        const engine::Rect picture = engine::Renderer::PlaceInWindow(screen.Size(), window);
        const engine::Vector2 place = picture.Min() + pixels * picture.Size() / screen.Size();

        SDL_Event event{};
        event.type = what;
        auto& x = what == SDL_MOUSEMOTION ? event.motion.x : event.button.x;
        auto& y = what == SDL_MOUSEMOTION ? event.motion.y : event.button.y;
        x = int(place.X);
        y = int(window.Y - place.Y);
        if (what != SDL_MOUSEMOTION) event.button.button = SDL_BUTTON_LEFT;
        SDL_PushEvent(&event);
        m_events.Take();
    }

    engine::Window m_window{"Backgammon", {506, 900}, engine::Window::Visibility::Never};
    WindowEvents m_events{Running(), m_window};
};

/// Of the last match, as it was reported.
int PointsOfWinner(const HeadlessGame& game)
{
    int points = 0;
    for (const std::string& line : game.Log())
        if (line.find("(g_game_finish") != line.npos)
        {
            const std::size_t begin = line.find('{');
            const auto match = nlohmann::json::parse(line.substr(begin, line.rfind('}') + 1 - begin));
            points =
                std::max(match.at("total_user_score").get<int>(), match.at("total_bot_score").get<int>());
        }
    return points;
}

} // namespace

TEST_CASE("WindowEvents: a newcomer's first game and an expert's match, with the mouse alone")
{
    for (const bool isExpert : {false, true})
    {
        CAPTURE(isExpert);
        MouseGame game;
        TapPlayer player(game);
        game.Run(4);
        game.Tap(isExpert ? "ExperiencedButton" : "NeverPlayedButton");
        player.PlayUntil("win_screen");
        if (isExpert)
        {
            game.Run(1); // who has just won looks at it
            for (const char* name : {"NewGameButton", "Points5", "CubeToggle", "NewGameButton"})
            {
                game.Tap(name);
                game.Run(1);
            }
            player.PlayUntil("win_screen");
            CHECK(PointsOfWinner(game) >= 5);
        }
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("WindowEvents: the table fits a window that changes its shape while a checker is in the hand")
{
    MouseGame game({.SkipsLessons = true, .Scene = "Menu"});
    game.Run(1.5);
    game.Tap("NewGameButton");
    game.Run(1);
    game.Tap("Points1");
    game.Tap("NewGameButton");
    TapPlayer player(game);
    player.PlayUntil("Target");
    const engine::Vector2 first{506, 900};
    const double width = game.BoardWidth();
    for (const engine::Vector2 size : {engine::Vector2{1400, 600}, {600, 600}, {400, 1100}})
    {
        CAPTURE(size.X);
        player.PlayUntil("Target");
        game.Run(1);
        const engine::Picture before = game.Shot();
        game.DragCorner(size);
        CHECK(game.Running().State<engine::Screen>().Size() == size);
        CHECK(game.BoardWidth() == doctest::Approx(width));
        game.DragCorner(first);
        const engine::Picture after = game.Shot();
        const int differing = std::transform_reduce(before.Pixels.begin(), before.Pixels.end(),
            after.Pixels.begin(), 0, std::plus(), std::not_equal_to());
        CHECK(differing < 1000); // of 1.8 million: edges may fall otherwise
        game.DragCorner(size);
        player.Step(); // the checker lands where the mouse points
        CHECK_FALSE(game.IsReady("Target"));
        game.DragCorner(first);
    }
    player.PlayUntil("win_screen");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("WindowEvents: a text field takes real keys, an input method and the desktop's clipboard")
{
    MouseGame game({.SkipsLessons = true, .Scene = "Menu"});
    game.Run(1.5);
    game.OpenFeedback();
    game.Run(1);
    game.Press(SDLK_LSHIFT);
    CHECK_FALSE(SDL_IsTextInputActive());
    game.Tap("Field");
    game.Press(SDLK_LSHIFT);
    CHECK(SDL_IsTextInputActive());
    game.Write("Hello");
    game.Compose("ni");
    game.Write("你");
    game.Press(SDLK_BACKSPACE);
    game.Press(SDLK_RETURN);
    game.Press(SDLK_a, KMOD_CTRL);
    game.Press(SDLK_c, KMOD_CTRL);
    game.Press(SDLK_END);
    game.Press(SDLK_v, KMOD_CTRL);
    game.Press(SDLK_LEFT, KMOD_SHIFT);
    game.Press(SDLK_DELETE);
    CHECK(game.TextOf("Words") == "Hello\nHello");

    game.Press(SDLK_ESCAPE); // leaves the field, and nothing more
    game.Press(SDLK_LSHIFT);
    CHECK_FALSE(SDL_IsTextInputActive());
    CHECK(game.TopWindow() == "rate_us_feedback");
    game.Tap("SendButton");
    game.Run(1);
    CHECK(game.HasLogged("Hello Hello)"));
    CHECK(game.TakeErrors().empty());
}

} // namespace run
