#include "shell/TapPlayer.h"

#include "table/scene/GameInstaller.h"

#include <fmt/format.h>

namespace shell
{

namespace
{

constexpr double Moment = 0.1; // seconds

} // namespace

void TapPlayer::PlayUntil(std::string_view what)
{
    constexpr int MostSteps = 30'000;

    for (int step = 0; step < MostSteps; ++step)
        if (m_game.TopWindow() == what || m_game.IsReady(what))
            return;
        else
            Step();
    throw std::runtime_error(fmt::format("the game never came to {}", what));
}

void TapPlayer::Step()
{
    const std::string window = m_game.TopWindow();
    const auto tap = [this](std::string_view name)
    {
        if (!m_game.IsTappable(name)) return false;
        m_game.Tap(name);
        m_game.Run(Moment);
        return true;
    };
    if (window != "game_screen")
    {
        for (const char* button : {"ContinueButton", "AcceptButton", "OkButton", "NewGameButton"})
            if (tap(button)) return;
    }
    else
    {
        if (tap("RollButton") || tap("EndTurnButton")) return;
        PlayMove();
    }
    m_game.Run(Moment);
}

void TapPlayer::PlayMove()
{
    if (!m_target.empty()) return m_game.Tap(std::exchange(m_target, {}));

    auto* installer = m_game.Running().Scenes().FindComponent<table::GameInstaller>();
    if (!installer || !installer->HasGame() || installer->Board().IsAnyCheckerMoving()) return;

    const game::PlayerBase* player = installer->Game().PlayersController.ActivePlayer();
    if (!player || !player->IsActivated() || player->HandleType() != game::PlayerTypes::User) return;

    std::vector<const game::Move*> moves;
    for (const game::Move& move : player->Moves)
        if (!move.To.empty()) moves.push_back(&move);
    if (moves.empty()) return;

    const auto nameOf = [](const game::CheckerHolder& holder)
    {
        return holder.Location() == game::CheckerLocation::Home ? std::string("Home")
                                                                : fmt::format("Point{}", holder.Id());
    };
    const game::Move& move = *moves[m_random.Index(moves.size())];
    m_target = nameOf(*move.To[m_random.Index(move.To.size())].Holder);
    if (move.From->Location() != game::CheckerLocation::Bar) m_game.Tap(nameOf(*move.From));
}

} // namespace shell
