#include "run/WindowEvents.h"

#include "engine/Screen.h"
#include "engine/draw/Renderer.h"
#include "run/TapPlayer.h"

#include <SDL.h>
#include <doctest/doctest.h>

namespace run
{

namespace
{

/// The game in a window of a desktop, played with the mouse.
class MouseGame final : public HeadlessGame
{
private:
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

} // namespace

TEST_CASE("WindowEvents: a match from the first start to its result, with the mouse alone")
{
    MouseGame game;
    game.Run(4);
    TapPlayer(game).PlayUntil("win_screen");
    CHECK(game.TakeErrors().empty());
}

} // namespace run
