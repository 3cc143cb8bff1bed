#pragma once

#include <array>
#include <string_view>

/// Keys of the texts that name a difficulty or tell how it is unlocked, from the easiest. The easiest is
/// never locked.
namespace game::BotLocalizationKeys
{

using Keys = std::array<std::string_view, 4>;

inline constexpr Keys Difficulties{
    "difficulty_easy", "difficulty_medium", "difficulty_hard", "difficulty_expert"};

inline constexpr Keys WinOneGameToUnlockNewDifficultyKeys{"", "difficulty_locked_description_medium_1",
    "difficulty_locked_description_hard_1", "difficulty_locked_description_expert_1"};
inline constexpr Keys WinMoreThanOneGameToUnlockNewDifficultyKeys{"", "difficulty_locked_description_medium",
    "difficulty_locked_description_hard", "difficulty_locked_description_expert"};

inline constexpr Keys UserWonOneGameToUnlockNewDifficultyKeys{"", "difficulty_unlocked_description_medium_1",
    "difficulty_unlocked_description_hard_1", "difficulty_unlocked_description_expert_1"};
inline constexpr Keys UserWonMoreThanOneGameToUnlockNewDifficultyKeys{"",
    "difficulty_unlocked_description_medium", "difficulty_unlocked_description_hard",
    "difficulty_unlocked_description_expert"};

} // namespace game::BotLocalizationKeys
