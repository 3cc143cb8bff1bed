#pragma once

#include "engine/EnumNames.h"

#include <cstdint>
#include <string>

namespace sound
{

/// The game's own sounds. The member's name is the sound's id.
enum class SoundType : std::int32_t
{
    BtnTap = 0,
    BtnPlay = 1,
    BtnUndoMove = 2,
    WindowWin = 20,
    WindowDoubleScore = 21,
    WindowFinishRound = 22,
    GameThrowDices = 40,
    GameDoubletThrown = 41,
    GameMoveChecker = 42,
    GameBeatChecker = 43,
    GameRemoveCheckerFromBoard = 44,
    GameSelectChecker = 45,
    GameNoMoves = 46,
    GameYourTurn = 47,
    GameImpossibleMove = 48,
    GameOpponentAcceptedDoubleScore = 49,
    GameUserAcceptedDoubleScore = 50,
    GameUserDeclinedDoubleScore = 51,
    GameRemoveCheckerFromBar = 52,
    TrophySound = 70,
    None = 10000,
};

/// The member's name, or the number of a value that is none: the same text at every call.
const std::string& ToStringWithoutMemoryAllocation(SoundType type);

} // namespace sound

template <>
inline constexpr std::array engine::MembersAbove63<sound::SoundType> = {
    sound::SoundType::TrophySound, sound::SoundType::None};
