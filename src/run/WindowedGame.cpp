#include "run/WindowedGame.h"

#include "engine/Alarm.h"
#include "engine/DeviceKind.h"
#include "engine/audio/AudioOutput.h"
#include "engine/canvas/FadingPainter.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteLibrary.h"
#include "platform/Application.h"
#include "platform/Surroundings.h"
#include "run/GameStart.h"
#include "run/WindowEvents.h"

#include <SDL.h>

#include <chrono>
#include <random>
#include <thread>

namespace run
{

namespace
{

const engine::Colour Backdrop = engine::Colour::FromHex(0xE7D7C1);

/// The device's own size, or a smaller one that looks well on a large desktop.
engine::Vector2 WindowSizeFor(const engine::Screen& screen)
{
    constexpr float MostHeight = 900;
    return screen.Size() * std::min(1.f, MostHeight / screen.Height());
}

/// Wakes a main thread that waits for the window's events.
void PushEmptyEvent()
{
    SDL_Event event{};
    event.type = SDL_USEREVENT;
    SDL_PushEvent(&event);
}

/// A still screen needs no frames until something is due or happens.
void SleepWhileStill(engine::Host& host)
{
    const double seconds = host.State<engine::Alarm>().TakeSeconds();
    if (seconds == 0 || host.HasQuit()) return;

    if (SDL_WaitEventTimeout(nullptr, int(seconds * 1000) + 1) == 0) return;
    // What has woken it happens after the time that was slept through, not all along it.
    host.Frame();
}

/// One run of the program. True when it wants to begin anew.
bool PlayOnce(const shell::Options& options, engine::Window& window, engine::Renderer& renderer)
{
    using namespace std::chrono;
    engine::RealClock clock;
    engine::Host host(clock, {options.Seed.value_or(std::random_device()())});
    host.State<engine::AudioOutput>().OpenSpeakers();
    StartGame(host, options);
    host.State<engine::SpriteLibrary>().LoadAhead(engine::KindOf(options.Device));
    host.State<platform::Surroundings>().HasKeyboard = false; // there are real keys
    engine::FadingPainter painter(host);
    WindowEvents events(host, window);
    auto& application = platform::Application::Current();
    const auto sentToBackground =
        application.SentToBackground.Subscribe([&] { SDL_MinimizeWindow(window.Handle()); });
    engine::Alarm::SetBell(PushEmptyEvent);
    while (!host.HasQuit())
    {
        const auto begin = steady_clock::now();
        events.Take();
        engine::Alarm::Silence();
        host.Frame();
        const bool isStill = !host.TakePictureChanged();
        if (!isStill)
        {
            painter.Paint(renderer);
            renderer.Show(Backdrop);
        }
        application.KeepsScreenOn() ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        std::this_thread::sleep_until(begin + microseconds(1'000'000 / application.TargetFrameRate()));
        if (isStill) SleepWhileStill(host);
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
