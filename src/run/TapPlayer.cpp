#include "run/TapPlayer.h"

#include "game/bot/BotMovesSystem.h"
#include "game/bot/BotScoreSystemNew.h"
#include "table/scene/GameInstaller.h"

#include <fmt/format.h>

namespace run
{

namespace
{

constexpr double Moment = 0.1; // seconds

std::string NameOf(const game::CheckerHolder& holder)
{
    return holder.Location() == game::CheckerLocation::Home ? "Home" : fmt::format("Point{}", holder.Id());
}

} // namespace

void TapPlayer::PlayUntil(std::string_view name)
{
    if (!PlayTo([&] { return m_game.TopWindow() == name || m_game.IsReady(name); }))
        throw std::runtime_error(fmt::format("the game never came from {} to {}", m_game.TopWindow(), name));
}

void TapPlayer::PlayUntil(const std::function<bool()>& isReached)
{
    if (!PlayTo(isReached))
        throw std::runtime_error(fmt::format("the game never came on from {}", m_game.TopWindow()));
}

bool TapPlayer::PlayTo(const std::function<bool()>& isReached)
{
    constexpr int MostSteps = 20'000;

    for (int step = 0; step < MostSteps; ++step)
        if (isReached())
            return true;
        else
            Step();
    return false;
}

void TapPlayer::Step()
{
    const std::string window = m_game.TopWindow();
    const auto tap = [this](std::string_view name)
    {
        if (!m_game.IsReady(name)) return false;
        m_game.Tap(name);
        m_game.Run(Moment);
        return true;
    };
    if (window.starts_with("rate_us"))
    {
        for (const char* name : {"CloseButton", "NoButton"})
            if (tap(name)) return;
    }
    else if (window != "game_screen")
    {
        for (const char* name : {"ContinueButton", "NeverPlayedButton", "AcceptButton", "OkButton",
                 "FirstButton", "NextButton", "NewGameButton", "HandPivot"})
            if (tap(name)) return;
    }
    else
    {
        for (const char* name : {"OkButton", "RollButton", "EndTurnButton", "HandPivot"})
            if (tap(name)) return;
        PlayMove();
    }
    m_game.Run(Moment);
}

void TapPlayer::PlayMove()
{
    auto* installer = m_game.Running().Scenes().FindComponent<table::GameInstaller>();
    if (!installer || !installer->HasGame() || installer->Board().IsAnyCheckerMoving()) return;

    const game::PlayerBase* player = installer->Game().PlayersController.ActivePlayer();
    if (!player || !player->IsActivated() || player->PlayedBy() != game::PlayerTypes::User) return;

    game::BotScoreSystemNew scores;
    game::Board& board = installer->Game().Board();
    const auto moves =
        game::BotMovesSystem(scores)
            .GetMovesSequence(board.ToPosition(player->OwnerType()), player->DroppedDices.Dices)
            .Moves;
    if (moves.empty()) return;

    const game::CheckerHolder& to = board.HolderOf(player->OwnerType(), moves.front().To);
    const bool isLifted = installer->Game().BoardController.CanMoveTo(&to);
    m_game.Tap(NameOf(isLifted ? to : board.HolderOf(player->OwnerType(), moves.front().From)));
}

} // namespace run
