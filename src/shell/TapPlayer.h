#pragma once

#include "shell/HeadlessGame.h"

namespace shell
{

/// Plays matches like somebody with a finger: it looks at the table, and taps.
class TapPlayer
{
public:
    explicit TapPlayer(HeadlessGame& game, std::uint64_t seed = 1) : m_game(game), m_random(seed) {}

    /// Until this window is on top, or what has this name is seen, and can be tapped if it is a control.
    /// Throws when nothing goes on any more.
    void PlayUntil(std::string_view what);
    /// A tap, or a moment of waiting when there is nothing to do.
    void Step();

private:
    void PlayMove();

    HeadlessGame& m_game;
    engine::Random m_random;
    /// Where the checker that has just been lifted goes.
    std::string m_target;
};

} // namespace shell
