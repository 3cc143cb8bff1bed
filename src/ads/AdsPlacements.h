#pragma once

/// Where advertisements are shown.
namespace ads::AdsPlacements
{

inline constexpr const char* GameStartInter = "game_start";
inline constexpr const char* GameContinueInter = "game_continue";
inline constexpr const char* GameFinishInter = "game_finish";
inline constexpr const char* RoundFinishInter = "round_finish";
inline constexpr const char* GameProgressInter = "game_progress";
/// Asked for when there is none for the middle of a game.
inline constexpr const char* GameProgressNotReadyInter = "game_progress_is_ready_false";
inline constexpr const char* GameRestartInter = "game_restart";
inline constexpr const char* GameBanner = "bottom";

} // namespace ads::AdsPlacements
