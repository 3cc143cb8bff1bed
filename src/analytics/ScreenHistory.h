#pragma once

#include <string_view>

/// From where the player has come, in the words of the analytics.
namespace analytics::ScreenHistory
{

/// Some screens tell the way that led there; all others what their opener says.
std::string_view PlacementOf(std::string_view screen, std::string_view placement);
/// Where a game of a regular match was started.
std::string_view PlacementOfMatch();

} // namespace analytics::ScreenHistory
