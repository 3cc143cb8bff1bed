#pragma once

namespace game
{

/// Which computer the player meets, as the remote configuration numbers them.
enum class BotVersions
{
    NewStaticDifficulty = 1,
    AI = 3,
    AISmartDicePips8 = 7, ///< for sets of dice that are worse by so many pips
    AISmartDicePips16 = 8,
};

inline constexpr BotVersions DefaultBotVersion = BotVersions::NewStaticDifficulty;

constexpr bool IsBotVersionValid(int version)
{
    using enum BotVersions;
    return version == int(NewStaticDifficulty) || version == int(AI) || version == int(AISmartDicePips8) ||
           version == int(AISmartDicePips16);
}

} // namespace game
