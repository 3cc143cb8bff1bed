#pragma once

#include "run/HeadlessGame.h"

namespace run
{

/// Plays matches like somebody with a finger: it looks at the table, and taps. In lessons it does as it is
/// told, and goes where the hand points.
class TapPlayer
{
public:
    explicit TapPlayer(HeadlessGame& game) : m_game(game) {}

    /// Until this window is on top, or something of this name is there to be seen or tapped. Throws when it
    /// doesn't come.
    void PlayUntil(std::string_view name);
    void PlayUntil(const std::function<bool()>& isReached);
    /// A tap, or a moment of waiting when there is nothing to do.
    void Step();

private:
    bool PlayTo(const std::function<bool()>& isReached);
    void PlayMove();

    HeadlessGame& m_game;
};

} // namespace run
