#pragma once

#include "game/turn/PlayerBase.h"

namespace game
{

struct GameContext;
class DicesController;

/// The moves that a player is offered.
class MovesController
{
public:
    MovesController(GameContext& game, DicesController& dices) : m_game(game), m_dices(dices) {}

    /// Moves of all the player's checkers with the dice that are left.
    void SetMoves(PlayerBase& player) const;
    /// Takes those dice out of a new throw that can't be played.
    void SetPlayableDices(PlayerBase& player) const;

private:
    std::vector<std::vector<int>> GetSteps(const DroppedDices& dices) const;
    Move GetMoveFromBar(PlayerBase& player, std::span<const std::vector<int>> steps) const;
    Move GetMoveFromStation(
        Station& station, const DroppedDices& dices, std::span<const std::vector<int>> steps) const;
    bool CanBearOff(const Station& from, int shift, bool isCombined) const;

    GameContext& m_game;
    DicesController& m_dices;
};

} // namespace game
