/*
 * Splits a match in progress into separate stored records: match totals, counters of the current
 * game, checkers, last throw and dice sets. The board and the throw each have a HasProgress test
 * that tells whether their contents can be played on. The V1 types hold the same game nested in
 * one record, and their test runs from the cube value through the board to the throw. Once it
 * passes, Counters() gives the new counters record, while the board, throw and dice sets are taken
 * from the old record's own members.
 */
#pragma once

#include "persistence/records/Fields.h"

#include <algorithm>
#include <optional>

namespace profile
{

using persistence::Array;
using persistence::Field;

// One file of each for every save key.

/// The match in progress. White is the user.
struct RoundData
{
    std::int32_t TargetPoints = 1;
    bool IsCubeActivated = false;
    // Starts at -1, as do the next four members, while the win counts start at 0. Adding to it
    // without setting it first would give a total that is one short.
    std::int32_t WhitePoints = -1;
    std::int32_t BlackPoints = -1;
    std::int32_t StartMovesLeftWhite = -1;
    std::int32_t CurrentMovesLeftWhite = -1;
    std::int32_t OpponentAvatarId = -1;
    std::int32_t WhiteWins = 0;
    std::int32_t BlackWins = 0;
    std::int32_t WhiteMarsWins = 0;
    std::int32_t BlackMarsWins = 0;
    std::int32_t WhiteCokeWins = 0;
    std::int32_t BlackCokeWins = 0;
    std::int32_t AutocompleteUsed = 0;
    std::int32_t AutocompletePauseUsed = 0;
    std::int32_t Time1s = 0;
    std::int32_t RerollsUsed = 0;
    std::int32_t UserDoubleDiceCount = 0;
    std::int32_t OpponentDoubleDiceCount = 0;
    bool IsRandomControlled = false;
    std::int32_t UndoUsedCount = 0;
    std::int32_t UserCubePointsCount = 0;
    std::int32_t BotCubePointsCount = 0;

    static constexpr std::string_view FileName = "RoundData";
    // The field numbers below are stored as well: keep those in use and give a new member 23.
    static constexpr std::uint16_t ContainerId = 4;
    static constexpr std::uint8_t ClassId = 8;
    using Fields = std::tuple<Field<0, &RoundData::TargetPoints>, Field<1, &RoundData::IsCubeActivated>,
        Field<2, &RoundData::WhitePoints>, Field<3, &RoundData::BlackPoints>,
        Field<4, &RoundData::StartMovesLeftWhite>, Field<5, &RoundData::CurrentMovesLeftWhite>,
        Field<6, &RoundData::OpponentAvatarId>, Field<7, &RoundData::WhiteWins>,
        Field<8, &RoundData::BlackWins>, Field<9, &RoundData::WhiteMarsWins>,
        Field<10, &RoundData::BlackMarsWins>, Field<11, &RoundData::WhiteCokeWins>,
        Field<12, &RoundData::BlackCokeWins>, Field<13, &RoundData::AutocompleteUsed>,
        Field<14, &RoundData::AutocompletePauseUsed>, Field<15, &RoundData::Time1s>,
        Field<16, &RoundData::RerollsUsed>, Field<17, &RoundData::UserDoubleDiceCount>,
        Field<18, &RoundData::OpponentDoubleDiceCount>, Field<19, &RoundData::IsRandomControlled>,
        Field<20, &RoundData::UndoUsedCount>, Field<21, &RoundData::UserCubePointsCount>,
        Field<22, &RoundData::BotCubePointsCount>>;
};

/// What a game is worth: 1, 2, 4 to 64.
constexpr bool IsCubeValue(std::int32_t value)
{
    // A power of two has one bit set: 8 is 1000 in binary and passes, 6 is 110 and fails. The
    // lower bound must come before the cast, because the smallest negative number would turn into
    // a single high bit and pass. The upper bound stops 128.
    return value >= 1 && value <= 64 && std::has_single_bit(std::uint32_t(value));
}

/// Counters of the game in progress.
struct LevelData
{
    // LevelDataV1::Counters() fills this struct by position. As the members share one type, moving
    // or inserting one before UndoUsed would put old values into the wrong counters without a
    // compile error. The start value of 1 is the lowest that IsCubeValue accepts.
    std::int32_t Cube = 1;
    std::int32_t CubeOwner = -1;
    std::int32_t MoveNumber = 0;
    std::int32_t BotOfferCubeMoves = 0;
    std::int32_t BotAcceptCubeMoves = 0;
    std::int32_t AutocompleteUsed = 0;
    std::int32_t AutocompletePauseUsed = 0;
    std::int32_t Time1s = 0;
    std::int32_t RerollsPerMove = 0;
    std::int32_t RerollsUsed = 0;
    std::int32_t UserDoubleDiceCount = 0;
    std::int32_t OpponentDoubleDiceCount = 0;
    std::int32_t UndoUsed = 0;
    std::int32_t UserCubePointsCount = 0;
    std::int32_t BotCubePointsCount = 0;

    static constexpr std::string_view FileName = "LevelData";
    static constexpr std::uint16_t ContainerId = 18;
    static constexpr std::uint8_t ClassId = 24;
    using Fields = std::tuple<Field<0, &LevelData::Cube>, Field<1, &LevelData::CubeOwner>,
        Field<2, &LevelData::MoveNumber>, Field<3, &LevelData::BotOfferCubeMoves>,
        Field<4, &LevelData::BotAcceptCubeMoves>, Field<5, &LevelData::AutocompleteUsed>,
        Field<6, &LevelData::AutocompletePauseUsed>, Field<7, &LevelData::Time1s>,
        Field<8, &LevelData::RerollsPerMove>, Field<9, &LevelData::RerollsUsed>,
        Field<10, &LevelData::UserDoubleDiceCount>, Field<11, &LevelData::OpponentDoubleDiceCount>,
        Field<12, &LevelData::UndoUsed>, Field<13, &LevelData::UserCubePointsCount>,
        Field<14, &LevelData::BotCubePointsCount>>;
};

/// A place for each checker of a side: a point from 0 to 23, or its bar and its home beyond them. White's bar
/// is 24 and its home -1, Black's the other way round.
struct BoardData
{
    // HasProgress demands exactly this many entries for each side, so checkers that are on the bar
    // or already home must be listed too.
    static constexpr std::size_t CheckersCount = 15;

    Array<std::int32_t> WhiteCheckers;
    Array<std::int32_t> BlackCheckers;

    /// A whole board that can be played on.
    bool HasProgress() const
    {
        // The range takes in both bars and both homes, as -1 and 24 serve each side with opposite
        // meanings. Entries may repeat, since checkers of one side stack: fifteen times 23 is
        // whole.
        const auto isWhole = [](const Array<std::int32_t>& checkers)
        {
            return checkers.size() == CheckersCount &&
                   std::ranges::all_of(checkers, [](std::int32_t id) { return id >= -1 && id <= 24; });
        };
        // Both sides can't hold the same point: White on 12 and Black on 12 spoil the board. The
        // ends are left out because there equal ids mean different places: 24 is White's bar but
        // Black's home, so both sides may have checkers at 24.
        const auto isShared = [this](std::int32_t id)
        { return id >= 0 && id < 24 && std::ranges::find(BlackCheckers, id) != BlackCheckers.end(); };
        // Lengths and ranges come first, so the search for shared points runs only on two full
        // sides, with at most 15 times 15 comparisons.
        return isWhole(WhiteCheckers) && isWhole(BlackCheckers) &&
               std::ranges::none_of(WhiteCheckers, isShared);
    }
    bool operator==(const BoardData&) const = default;

    static constexpr std::string_view FileName = "BoardData";
    static constexpr std::uint16_t ContainerId = 19;
    static constexpr std::uint8_t ClassId = 25;
    using Fields = std::tuple<Field<0, &BoardData::WhiteCheckers>, Field<1, &BoardData::BlackCheckers>>;
};

/// The last throw.
struct ThrownDicesData
{
    // HasProgress accepts only 1 or 2, so a new record with its 0 doesn't count as a throw.
    std::int32_t OwnersTypeInt = 0;
    std::int32_t Value1 = 0;
    std::int32_t Value2 = 0;
    bool IsFirstThrow = false;

    // Also true for a new record, where both values are 0, so ask HasProgress first.
    bool IsDoublet() const { return Value1 == Value2; }
    // Owner 2 with 3 and 5 passes; owner 0, or a die of 0 or 7, fails. IsFirstThrow has no part in
    // it.
    bool HasProgress() const
    {
        const auto isDie = [](std::int32_t value) { return value >= 1 && value <= 6; };
        return (OwnersTypeInt == 1 || OwnersTypeInt == 2) && isDie(Value1) && isDie(Value2);
    }
    // Compares IsFirstThrow too, so the same dice of the same owner can still be unequal.
    bool operator==(const ThrownDicesData&) const = default;

    static constexpr std::string_view FileName = "ThrownDicesData";
    static constexpr std::uint16_t ContainerId = 20;
    static constexpr std::uint8_t ClassId = 12;
    using Fields = std::tuple<Field<0, &ThrownDicesData::OwnersTypeInt>, Field<1, &ThrownDicesData::Value1>,
        Field<2, &ThrownDicesData::Value2>, Field<3, &ThrownDicesData::IsFirstThrow>>;
};

struct SmartDiceData
{
    // A new record has empty sets while both indexes are 0, so compare an index with the size of
    // its set before using it.
    std::vector<std::uint8_t> SmartDicePlayerSet;
    std::vector<std::uint8_t> SmartDiceBotSet;
    std::int32_t SmartDicePlayerLastIndexOfSet = 0;
    std::int32_t SmartDiceBotLastIndexOfSet = 0;

    static constexpr std::string_view FileName = "SmartDiceData";
    static constexpr std::uint16_t ContainerId = 15;
    static constexpr std::uint8_t ClassId = 21;
    using Fields = std::tuple<Field<0, &SmartDiceData::SmartDicePlayerSet>,
        Field<1, &SmartDiceData::SmartDiceBotSet>, Field<2, &SmartDiceData::SmartDicePlayerLastIndexOfSet>,
        Field<3, &SmartDiceData::SmartDiceBotLastIndexOfSet>>;
};

// What an older version kept, read once and never written.

struct BoardDataV1
{
    Array<std::int32_t> WhiteCheckers;
    Array<std::int32_t> BlackCheckers;
    // The member has the name of its type, so the type needs its namespace in front; without it
    // the name would change meaning inside the struct.
    std::optional<profile::ThrownDicesData> ThrownDicesData;
    // Kept because it has a field number in the old form. HasProgress goes by the optional itself,
    // not by this flag.
    bool HasThrownDicesData = false;

    bool HasProgress() const
    {
        // A temporary BoardData applies the current board rules to the old arrays, so the two
        // forms can't drift apart. The optional is tested before it is dereferenced. Unlike the
        // new board, this one also needs a valid throw, which was stored inside it.
        return profile::BoardData{WhiteCheckers, BlackCheckers}.HasProgress() && ThrownDicesData &&
               ThrownDicesData->HasProgress();
    }

    // There is no file name or container id here, since this record is read only as a field of
    // LevelDataV1.
    static constexpr std::uint8_t ClassId = 11;
    using Fields = std::tuple<Field<0, &BoardDataV1::WhiteCheckers>, Field<1, &BoardDataV1::BlackCheckers>,
        Field<2, &BoardDataV1::ThrownDicesData>, Field<3, &BoardDataV1::HasThrownDicesData>>;
};

struct LevelDataV1
{
    // Within this struct the name now means the member, not the type of the new board.
    std::optional<BoardDataV1> BoardData;
    bool HasBoardData = false;
    std::int32_t Cube = 1;
    std::int32_t CubeOwner = -1;
    std::int32_t MoveNumber = 0;
    std::int32_t BotOfferCubeMoves = 0;
    std::int32_t BotAcceptCubeMoves = 0;
    std::int32_t AutocompleteUsed = 0;
    std::int32_t AutocompletePauseUsed = 0;
    std::int32_t Time1s = 0;
    std::int32_t RerollsPerMove = 0;
    std::int32_t RerollsUsed = 0;
    std::int32_t UserDoubleDiceCount = 0;
    std::int32_t OpponentDoubleDiceCount = 0;
    std::int32_t UndoUsed = 0;
    std::int32_t UserCubePointsCount = 0;
    std::int32_t BotCubePointsCount = 0;
    std::vector<std::uint8_t> SmartDicePlayerSet;
    std::vector<std::uint8_t> SmartDiceBotSet;
    std::int32_t SmartDicePlayerLastIndexOfSet = 0;
    std::int32_t SmartDiceBotLastIndexOfSet = 0;

    // A cube of 3 rejects the record even if the board is whole. The optional has to be tested
    // before the arrow; a missing board means no progress.
    bool HasProgress() const { return IsCubeValue(Cube) && BoardData && BoardData->HasProgress(); }
    /// Without the pips that were thrown.
    LevelData Counters() const
    {
        // Thirteen values fill the first thirteen members in their order of declaration. The last
        // two, UserCubePointsCount and BotCubePointsCount, stay at 0 whatever this record holds.
        // The dice sets aren't carried over either, so read them from here before the old record
        // is dropped.
        return {Cube, CubeOwner, MoveNumber, BotOfferCubeMoves, BotAcceptCubeMoves, AutocompleteUsed,
            AutocompletePauseUsed, Time1s, RerollsPerMove, RerollsUsed, UserDoubleDiceCount,
            OpponentDoubleDiceCount, UndoUsed};
    }

    // Ids and field numbers must stay as the old files have them. Cube is field 2 here but field 0
    // in LevelData, so neither table can stand in for the other.
    static constexpr std::uint16_t ContainerId = 5;
    static constexpr std::uint8_t ClassId = 9;
    using Fields = std::tuple<Field<0, &LevelDataV1::BoardData>, Field<1, &LevelDataV1::HasBoardData>,
        Field<2, &LevelDataV1::Cube>, Field<3, &LevelDataV1::CubeOwner>, Field<4, &LevelDataV1::MoveNumber>,
        Field<5, &LevelDataV1::BotOfferCubeMoves>, Field<6, &LevelDataV1::BotAcceptCubeMoves>,
        Field<7, &LevelDataV1::AutocompleteUsed>, Field<8, &LevelDataV1::AutocompletePauseUsed>,
        Field<9, &LevelDataV1::Time1s>, Field<10, &LevelDataV1::RerollsPerMove>,
        Field<11, &LevelDataV1::RerollsUsed>, Field<12, &LevelDataV1::UserDoubleDiceCount>,
        Field<13, &LevelDataV1::OpponentDoubleDiceCount>, Field<14, &LevelDataV1::UndoUsed>,
        Field<15, &LevelDataV1::UserCubePointsCount>, Field<16, &LevelDataV1::BotCubePointsCount>,
        Field<17, &LevelDataV1::SmartDicePlayerSet>, Field<18, &LevelDataV1::SmartDiceBotSet>,
        Field<19, &LevelDataV1::SmartDicePlayerLastIndexOfSet>,
        Field<20, &LevelDataV1::SmartDiceBotLastIndexOfSet>>;
};

} // namespace profile
