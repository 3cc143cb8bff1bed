/*
 * Keeps plain counters for the user and the opponent in one stored record, and describes a second
 * form of it that differs in its ids alone. When the wrapper can't read the bytes under the first
 * ids, it reads them again as the derived form and assigns the result back to the base record.
 */
#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

/// The state of the controlled dice and of the first-move choice, across games.
struct ControlledRandomData
{
    std::int32_t FirstMoveWinner = 0;
    std::int32_t FirstMoveWonGamesInARow = 0;
    std::int32_t UserMoveInDoubletsCycleIndex = 0;
    std::int32_t UserGrantedDoubletInCycleIndex = 0;
    std::int32_t OpponentMoveInDoubletsCycleIndex = 0;
    std::int32_t OpponentGrantedDoubletInCycleIndex = 0;
    std::int32_t UserDoubleDiceCount = 0;
    std::int32_t OpponentDoubleDiceCount = 0;
    std::int32_t RoundsAfterFirstDoubleMoveCount = 0;

    static constexpr std::string_view FileName = "ControlledRandomData";
    static constexpr std::uint16_t ContainerId = 11;
    static constexpr std::uint8_t ClassId = 17;
    // These numbers are stored: never reuse one.
    using Fields = std::tuple<Field<0, &ControlledRandomData::FirstMoveWinner>,
        Field<1, &ControlledRandomData::FirstMoveWonGamesInARow>,
        Field<2, &ControlledRandomData::UserMoveInDoubletsCycleIndex>,
        Field<3, &ControlledRandomData::UserGrantedDoubletInCycleIndex>,
        Field<4, &ControlledRandomData::OpponentMoveInDoubletsCycleIndex>,
        Field<5, &ControlledRandomData::OpponentGrantedDoubletInCycleIndex>,
        Field<6, &ControlledRandomData::UserDoubleDiceCount>,
        Field<7, &ControlledRandomData::OpponentDoubleDiceCount>,
        Field<8, &ControlledRandomData::RoundsAfterFirstDoubleMoveCount>>;
};

/// With the ids that an older version gave it.
struct ControlledRandomDataForMigration : ControlledRandomData
{
    // Hides the base's id, as ClassId does below. FileName and Fields are inherited, so a field
    // added to the base belongs to this form too.
    static constexpr std::uint16_t ContainerId = 12;
    static constexpr std::uint8_t ClassId = 18;
};
// Needs no body, since the wrapper names it only in requires and decltype, which don't evaluate
// the call. It has to stay in the record's namespace to be found by its argument.
ControlledRandomDataForMigration OlderFormOf(const ControlledRandomData&);

} // namespace profile
