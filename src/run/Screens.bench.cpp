#include "core/VTime.h"
#include "engine/Template.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fitters.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Text.h"
#include "modules/common/CountdownText.h"
#include "run/FrameTimes.h"
#include "run/TapPlayer.h"

namespace run
{

namespace
{

shell::Options SceneOptions(std::string scene)
{
    shell::Options options;
    options.Scene = std::move(scene);
    return options;
}

void FramesOfAMatch(benchmark::State& state)
{
    HeadlessGame game;
    game.Run(4);
    game.Tap("NewGameButton");
    game.Run(1);
    game.Tap("NewGameButton");
    TapPlayer player(game);
    FrameTimes frames(game, state);
    for (auto _ : state)
    {
        if (frames.Count() % 8 == 0)
        {
            player.Step();
            if (game.IsReady("NewGameButton")) game.Tap("NewGameButton"); // the match is over
        }
        frames.Measure();
    }
}
BENCHMARK(FramesOfAMatch)->UseManualTime()->Iterations(20'000)->Unit(benchmark::kMicrosecond);

/// A still screen on which three events tell how much time is left.
void FramesOfThreeCountdowns(benchmark::State& state)
{
    HeadlessGame game(SceneOptions("Gallery"));
    game.Run(1);
    engine::Object& root = game.Running().Scenes().Find()->AddChild("Menu");
    root.Add<engine::Canvas>();
    for (int i = 0; i < 3; ++i)
    {
        auto* countdown = engine::MakeFromTemplate("modules/event_banner", root)
                              .FindBelow<modules::common::CountdownText>();
        countdown->SetWords("tournaments_active_timer");
        countdown->Start(core::VTime::Now().AddSeconds(3000));
    }
    FrameTimes frames(game, state);
    for (auto _ : state)
        frames.Measure();
}
BENCHMARK(FramesOfThreeCountdowns)->UseManualTime()->Iterations(5'000)->Unit(benchmark::kMicrosecond);

void ScrolledListOf500Rows(benchmark::State& state)
{
    HeadlessGame game(SceneOptions("Gallery"));
    game.Run(0.1);
    engine::Object& list = game.Running().Scenes().Find()->AddChild("List");
    list.Place().SetSize({300, 600});
    auto& scroll = list.Add<engine::ScrollView>();
    engine::Object& rows = list.AddChild("Rows");
    rows.Place().SetSize({300, 500 * 40});
    rows.Add<engine::VerticalLayout>();
    for (int i = 0; i < 500; ++i)
    {
        engine::Object& row = rows.AddChild("Row");
        row.Place().SetSize({300, 40});
        row.Add<engine::Image>();
        row.AddChild("Text").Add<engine::Text>().SetText("Row " + std::to_string(i));
    }
    scroll.SetContent(&rows);
    game.Run(0.1);
    float position = 0;
    for (auto _ : state)
    {
        position = position > 0.99f ? 0 : position + 0.001f;
        scroll.SetNormalisedPosition(engine::Axis::Vertical, position);
        game.Running().Frame();
        engine::PaintOrder order;
        order.Collect(game.Running().Scenes().Roots());
        benchmark::DoNotOptimize(order.Items().size());
    }
}
BENCHMARK(ScrolledListOf500Rows)->Unit(benchmark::kMicrosecond);

/// The whole program, from its start to the first picture.
void StartToFirstPicture(benchmark::State& state)
{
    for (auto _ : state)
    {
        HeadlessGame game;
        benchmark::DoNotOptimize(game.Shot().Pixels.size());
    }
}
BENCHMARK(StartToFirstPicture)->Unit(benchmark::kMillisecond);

/// From the last picture of the splash to the first one of the menu.
void SplashToMenu(benchmark::State& state)
{
    for (auto _ : state)
    {
        state.PauseTiming();
        HeadlessGame game({.SkipsLessons = true}); // the welcome would cover the menu
        game.Run(1);
        game.Shot();
        state.ResumeTiming();
        while (game.TopWindow() != "main_screen")
            game.Run(1.0 / 64);
        benchmark::DoNotOptimize(game.Shot().Pixels.size());
    }
}
BENCHMARK(SplashToMenu)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace run
