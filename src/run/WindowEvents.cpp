#include "run/WindowEvents.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "ui/SceneHelper.h"

#include <SDL.h>

namespace run
{

namespace
{

constexpr int MouseFinger = -1;

} // namespace

WindowEvents::WindowEvents(engine::Host& host, engine::Window& window)
    : m_host(host), m_window(window), m_input(host.State<engine::Input>()),
      m_screen(host.State<engine::Screen>())
{
    FitScreen();
    m_sceneLoaded = ui::SceneHelper::Current().OnSceneLoadedEvent.Subscribe(
        [this](ui::ProjectScenes scene)
        {
            if (scene != ui::ProjectScenes::Game) FitScreen();
        });
}

void WindowEvents::Take()
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Take(event);
}

void WindowEvents::FitScreen()
{
    const engine::Vector2 window = m_window.Size();
    if (ui::SceneHelper::Current().CurrentScene() == ui::ProjectScenes::Game)
        m_screen.Resize(engine::Renderer::PlaceInWindow(m_screen.Size(), window).Size());
    else
        m_screen.Resize(window);
}

engine::Vector2 WindowEvents::ToPixels(float x, float y) const
{
    const engine::Vector2 window = m_window.Size();
    const engine::Rect place = engine::Renderer::PlaceInWindow(m_screen.Size(), window);
    const engine::Vector2 inPicture = engine::Vector2{x, 1 - y} * window - place.Min();
    return inPicture * m_screen.Size() / place.Size();
}

engine::Vector2 WindowEvents::MousePlace(int x, int y) const
{
    int width = 1, height = 1;
    SDL_GetWindowSize(m_window.Handle(), &width, &height);
    return ToPixels(float(x) / float(width), float(y) / float(height));
}

void WindowEvents::Take(const SDL_Event& event)
{
    switch (event.type)
    {
    case SDL_QUIT:
        m_host.Quit();
        break;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
            m_input.Press(MouseFinger, MousePlace(event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
            m_input.Release(MouseFinger, MousePlace(event.button.x, event.button.y));
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            m_input.Move(MouseFinger, MousePlace(event.motion.x, event.motion.y));
        break;
    case SDL_MOUSEWHEEL:
    {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        m_input.Roll(MousePlace(x, y), {event.wheel.preciseX, event.wheel.preciseY});
        break;
    }
    case SDL_FINGERDOWN:
        m_input.Press(int(event.tfinger.fingerId), ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERUP:
        m_input.Release(int(event.tfinger.fingerId), ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERMOTION:
        m_input.Move(int(event.tfinger.fingerId), ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_KEYDOWN:
        if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)
            m_input.Press(engine::Key::Back);
        break;
    case SDL_WINDOWEVENT:
        TakeWindow(event.window.event);
        break;
    default:
        break;
    }
}

void WindowEvents::TakeWindow(std::uint8_t event)
{
    switch (event)
    {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        FitScreen();
        break;
    case SDL_WINDOWEVENT_EXPOSED:
        m_host.MarkPictureChanged();
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        m_host.SetFocus(true);
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        m_host.SetFocus(false);
        break;
    case SDL_WINDOWEVENT_MINIMIZED:
        m_host.SetPaused(true);
        break;
    case SDL_WINDOWEVENT_RESTORED:
        m_host.SetPaused(false);
        break;
    default:
        break;
    }
}

} // namespace run
