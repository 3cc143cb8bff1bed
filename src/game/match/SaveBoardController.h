#pragma once

#include "game/GameContext.h"
#include "profile/LevelSettings.h"

namespace game
{

/// Keeps the board as it was at the last throw, with that throw: an interrupted turn is played again from its
/// start.
class SaveBoardController
{
public:
    explicit SaveBoardController(GameContext& game)
        : m_game(game), m_subscriptions{game.Events.FirstMove.BeforePlayerSelected.Subscribe(
                                            [this](const profile::ThrownDicesData& thrown) { Save(thrown); }),
                            game.Events.Dices.DicesThrown.Subscribe(
                                [this](const profile::ThrownDicesData& thrown) { Save(thrown); })}
    {
    }

private:
    void Save(const profile::ThrownDicesData& thrown)
    {
        m_game.Profile.LevelSettings.SetBoardData(m_game.Board.ToData());
        m_game.Profile.LevelSettings.SetThrownDicesData(thrown);
    }

    GameContext& m_game;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace game
