#pragma once

#include "engine/Math.h"

#include <cstdint>

union SDL_Event;

namespace engine
{
class Host;
class Input;
class Screen;
class Window;
} // namespace engine

namespace run
{

/// What happens to the window reaches the game: mouse, fingers, keys, size and focus.
class WindowEvents
{
public:
    WindowEvents(engine::Host& host, engine::Window& window);

    /// All that has happened since the last call.
    void Take();

private:
    /// From shares of the window, y downwards.
    engine::Vector2 ToPixels(float x, float y) const;
    engine::Vector2 MousePlace(int x, int y) const;
    void Take(const SDL_Event& event);
    void TakeKey(const SDL_Event& event);
    void TakeWindow(std::uint8_t event);
    void FollowTyping();

    engine::Host& m_host;
    engine::Window& m_window;
    engine::Input& m_input;
    engine::Screen& m_screen;
};

} // namespace run
