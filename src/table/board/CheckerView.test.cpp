#include "table/board/CheckerView.h"

#include "engine/audio/TestEar.h"
#include "run/MenuRun.h"
#include "run/TapPlayer.h"
#include "table/board/BoardView.h"
#include "ui/windows/WindowsManager.h"

namespace table
{

TEST_CASE("CheckerView: the knock of a move is heard when its checker lands")
{
    run::MenuRun game({.Seed = 3});
    game.TapAll({"NewGameButton", "NewGameButton"});
    engine::TestEar ear(game.Running());
    std::vector<float> heard;
    std::vector<std::ptrdiff_t> landings;
    const auto listen = [&]
    {
        const std::vector<float> more = ear.Take();
        heard.insert(heard.end(), more.begin(), more.end());
    };
    auto& board = *ui::WindowsManager::FindOnTop()->GetTop()->GetView()->FindBelow<BoardView>();
    const engine::Subscription landed = board.CheckerLanded().Subscribe(
        [&](game::OwnerTypes)
        {
            listen();
            landings.push_back(std::ssize(heard));
        });
    run::TapPlayer(game).PlayUntil([&] { return landings.size() == 60; });
    game.Run(0.5);
    listen();

    constexpr int Millisecond = engine::AudioOutput::Rate / 1000;
    const auto isQuieter = [](float a, float b) { return std::abs(a) < std::abs(b); };
    for (const std::ptrdiff_t landing : landings)
    {
        const auto place = heard.begin() + landing;
        // Not much later: a checker that is hit knocks a second time.
        const auto knock = std::max_element(place - 100 * Millisecond, place + 50 * Millisecond, isQuieter);
        CHECK(std::abs(knock - place) <= 20 * Millisecond);
    }
}

} // namespace table
