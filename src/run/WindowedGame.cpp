#include "run/WindowedGame.h"

#include "engine/DeviceKind.h"
#include "engine/audio/AudioOutput.h"
#include "engine/canvas/ScreenPainter.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteLibrary.h"
#include "engine/input/Input.h"
#include "platform/Application.h"
#include "run/GameStart.h"
#include "ui/SceneHelper.h"

#include <SDL.h>

#include <chrono>
#include <random>
#include <thread>

namespace run
{

namespace
{

const engine::Colour Backdrop = engine::Colour::FromHex(0xE7D7C1);

/// The largest size in which the device fits on the desktop.
engine::Vector2 WindowSizeFor(const engine::Screen& screen)
{
    constexpr float DesktopHeight = 900;
    return screen.Size() * std::min(1.f, DesktopHeight / screen.Height());
}

class EventPump
{
public:
    EventPump(engine::Host& host, engine::Window& window)
        : m_host(host), m_window(window), m_input(host.State<engine::Input>()),
          m_screen(host.State<engine::Screen>())
    {
    }

    /// The board is laid out once a game: until that is over the screen keeps its shape, with room beside it.
    void FitScreen()
    {
        const engine::Vector2 window = m_window.Size();
        if (ui::SceneHelper::Current().CurrentScene() == ui::ProjectScenes::Game)
            m_screen.Resize(engine::Renderer::PlaceInWindow(m_screen.Size(), window).Size());
        else
            m_screen.Resize(window);
    }

    void Pump()
    {
        SDL_Event event;
        while (SDL_PollEvent(&event))
            Take(event);
    }

private:
    static constexpr int MouseFinger = -1;

    /// From shares of the window, y downwards.
    engine::Vector2 ToPixels(float x, float y) const
    {
        const engine::Vector2 window = m_window.Size();
        const engine::Rect place = engine::Renderer::PlaceInWindow(m_screen.Size(), window);
        const engine::Vector2 inPicture = engine::Vector2{x, 1 - y} * window - place.Min();
        return inPicture * m_screen.Size() / place.Size();
    }
    engine::Vector2 MousePlace(int x, int y) const
    {
        int width = 1, height = 1;
        SDL_GetWindowSize(m_window.Handle(), &width, &height);
        return ToPixels(float(x) / float(width), float(y) / float(height));
    }

    void Take(const SDL_Event& event)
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

    void TakeWindow(std::uint8_t event)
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

    engine::Host& m_host;
    engine::Window& m_window;
    engine::Input& m_input;
    engine::Screen& m_screen;
};

/// One run of the program. True when it wants to begin anew.
bool PlayOnce(const shell::Options& options, engine::Window& window, engine::Renderer& renderer)
{
    using namespace std::chrono;
    engine::RealClock clock;
    engine::Host host(clock, {options.Seed.value_or(std::random_device()())});
    host.State<engine::AudioOutput>().OpenSpeakers();
    StartGame(host, options);
    host.State<engine::SpriteLibrary>().LoadAhead(engine::KindOf(options.Device));
    engine::ScreenPainter painter(host);
    EventPump events(host, window);
    events.FitScreen();
    const auto sceneChanges = ui::SceneHelper::Current().OnSceneLoadedEvent.Subscribe(
        [&events](ui::ProjectScenes scene)
        {
            if (scene != ui::ProjectScenes::Game) events.FitScreen();
        });
    auto& application = platform::Application::Current();
    const auto sentToBackground =
        application.SentToBackground.Subscribe([&] { SDL_MinimizeWindow(window.Handle()); });
    while (!host.HasQuit())
    {
        const auto begin = steady_clock::now();
        events.Pump();
        host.Frame();
        if (host.TakePictureChanged())
        {
            painter.Paint(renderer);
            renderer.Show(Backdrop);
        }
        application.KeepsScreenOn() ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        std::this_thread::sleep_until(begin + microseconds(1'000'000 / application.TargetFrameRate()));
    }
    return application.IsRestarting();
}

} // namespace

void PlayInWindow(const shell::Options& options)
{
    engine::Screen upright;
    upright.SetModel(options.Device);
    if (options.IsLandscape) upright.Turn(engine::Orientation::LandscapeLeft);
    engine::Window window("Backgammon", WindowSizeFor(upright), engine::Window::Visibility::WherePossible);
    engine::Renderer renderer(window, window.Size());
    while (PlayOnce(options, window, renderer))
        continue;
}

} // namespace run
