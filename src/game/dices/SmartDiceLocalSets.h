#pragma once

#include "game/dices/SmartDices.h"
#include "persistence/records/Fields.h"

namespace game
{

/// The content of a set file: `smart_dice/smart_dice_set_{0}` of the assets, with the pips of its sets.
struct SmartDiceLocalSets
{
    persistence::Dictionary<std::uint8_t, std::vector<SmartDiceSet>> Sets; // by their pips

    static constexpr std::uint16_t ContainerId = 16;
    static constexpr std::uint8_t ClassId = 22;
    using Fields = std::tuple<persistence::Field<0, &SmartDiceLocalSets::Sets>>;
};

} // namespace game
