#pragma once

namespace modules::daily_challenge
{

// Where a request comes from. They are sent by their names.

enum class ShowCalendarPlacement
{
    banner,
    start_screen,
    game_screen,
    win_screen,
    awards,
};

enum class PlayClickSource
{
    action_sheet,
    banner,
    calendar,
    win_screen,
    lose_screen,
};

} // namespace modules::daily_challenge
