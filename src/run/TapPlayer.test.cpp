#include "run/TapPlayer.h"

#include "engine/canvas/ScreenPainter.h"
#include "engine/draw/Renderer.h"

#include <doctest/doctest.h>
#include <fmt/ranges.h>

namespace run
{

namespace
{

/// Touches everything, everywhere, and turns the window and leaves the program while it does.
class TouchMonkey
{
public:
    TouchMonkey(HeadlessGame& game, std::uint64_t seed) : m_game(game), m_random(seed) {}

    void Act()
    {
        const engine::Vector2 size = m_game.Running().State<engine::Screen>().WorldSize();
        const auto place = [&] { return engine::Vector2{m_random.Share(), m_random.Share()} * size; };
        switch (m_random.Range(0, 40))
        {
        case 0:
            return m_game.Press(engine::Key::Back);
        case 1:
            return m_game.TurnWindow();
        case 2:
            return m_game.Drag(place(), place());
        case 3:
            m_game.Running().SetPaused(true);
            m_game.Run(0.1);
            return m_game.Running().SetPaused(false);
        case 4:
        case 5:
        case 6:
            return m_game.Run(m_random.Share() * 2);
        default:
            return m_game.Tap(place());
        }
    }

private:
    HeadlessGame& m_game;
    engine::Random m_random;
};

void TouchEverything(int runs, int touches)
{
    for (int seed = 1; seed <= runs; ++seed)
    {
        CAPTURE(seed);
        HeadlessGame game({.ShowsAds = seed % 2 == 0});
        TouchMonkey monkey(game, std::uint64_t(seed));
        for (int i = 0; i < touches; ++i)
        {
            monkey.Act();
            const std::string error = fmt::format("{}", fmt::join(game.TakeErrors(), "\n"));
            REQUIRE(error == "");
        }
    }
}

} // namespace

TEST_CASE("TapPlayer: a match from the menu to its result, left in the middle and gone on with")
{
    for (const bool isTablet : {false, true})
    {
        CAPTURE(isTablet);
        const TemporaryFolder folder;
        shell::Options options;
        options.Data = folder.Path();
        if (isTablet)
        {
            options.Device = engine::Device::Tablet();
            options.Language = "ar";
        }
        {
            HeadlessGame game(options);
            game.Run(4);
            game.Tap("NewGameButton");
            game.Run(1);
            game.Tap("NewGameButton");
            TapPlayer(game).PlayUntil("finish_round_popup");
            for (int i = 0; i < 200; ++i)
                TapPlayer(game).Step();
            CHECK(game.TakeErrors().empty());
        }
        HeadlessGame game(options);
        game.Run(4);
        game.Tap("ContinueButton");
        TapPlayer(game).PlayUntil("win_screen");
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("TouchMonkey: no way of touching breaks the program")
{
    TouchEverything(3, 500);
}

TEST_CASE("TouchMonkey: whatever is touched, pictures drawn in part are the same as those drawn whole")
{
    shell::Options options{.SkipsLessons = true, .Scene = "Menu"};
    options.Device.Size = options.Device.Size / 4;
    HeadlessGame game(options);
    TouchMonkey monkey(game, 1);
    engine::Window window("Test", {8, 8}, engine::Window::Visibility::Never);
    engine::Renderer renderer(window, {8, 8});
    for (int touches = 0; touches < 300; ++touches)
    {
        CAPTURE(touches);
        monkey.Act();
        engine::ScreenPainter painter(game.Running());
        painter.Paint(renderer);
        const engine::Picture inPart = renderer.Read();
        renderer.ForgetLast();
        painter.Paint(renderer);
        REQUIRE(renderer.Read().Pixels == inPart.Pixels);
    }
}

TEST_CASE("TouchMonkey: neither does a whole day of it" * doctest::skip())
{
    TouchEverything(40, 5000);
}

} // namespace run
