#include "engine/Assets.h"
#include "game/dices/SmartDiceLocalSets.h"
#include "persistence/records/Container.h"

#include <doctest/doctest.h>

namespace game
{

TEST_CASE("SmartDices: how much the computer's sets are worse")
{
    struct Case
    {
        std::string_view Name;
        SmartDiceRange Range;
        int Player, Bot;
    };
    const Case cases[] = {
        {"by the difference", {.PlayerMin = 50, .PlayerMax = 50}, 50, 42},
        {"not below the lowest set", {.PlayerMin = 31, .PlayerMax = 31}, 31, 26},
        {"not below the player's lowest", {.PlayerMin = 31, .PlayerMax = 31, .IsBotLimitedByPlayer = true},
            31, 31},
        {"not above the highest",
            {.PlayerMin = 72, .PlayerMax = 72, .BotMinDifference = -9, .BotMaxDifference = -9}, 72, 72},
    };
    engine::Random random(1);
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const SmartDicePair pips = DrawSmartDicePips(c.Range, random);
        CHECK(pips.Player == c.Player);
        CHECK(pips.Bot == c.Bot);
    }
}

TEST_CASE("SmartDices: a set is whole and opens without a doublet when asked")
{
    const SmartDiceSet doubletFirst{2, 2, 1, 3, 4, 5, 1, 2, 3, 4, 5, 6},
        other{2, 3, 1, 3, 4, 5, 1, 2, 3, 4, 5, 6};
    const SmartDiceSet tooShort{1, 2}, noDice{0, 2, 1, 3, 4, 5, 1, 2, 3, 4, 5, 9};
    engine::Random random(1);
    CHECK(DrawSmartDiceSet({tooShort, doubletFirst, noDice}, SmartDiceBegin::Anyhow, random) == doubletFirst);
    CHECK(DrawSmartDiceSet({doubletFirst, other}, SmartDiceBegin::WithoutDoublet, random) == other);
    CHECK(DrawSmartDiceSet({doubletFirst}, SmartDiceBegin::WithoutDoublet, random).empty());
}

TEST_CASE("SmartDices: the files hold different sets of their pips")
{
    for (int pips = SmartDiceMinPips; pips <= SmartDiceMaxPips; ++pips)
    {
        CAPTURE(pips);
        const std::string file = engine::ReadAsset(fmt::format("smart_dice/smart_dice_set_{}", pips));
        SmartDiceLocalSets record;
        REQUIRE(persistence::DeserializeContainer(
            {reinterpret_cast<const std::uint8_t*>(file.data()), file.size()}, record));
        const auto* sets = record.Sets.Find(std::uint8_t(pips));
        REQUIRE(sets);
        CHECK(std::set(sets->begin(), sets->end()).size() >= 100);
        CHECK(std::all_of(
            sets->begin(), sets->end(), [&](const auto& set) { return SmartDicePips(set) == pips; }));
    }
}

} // namespace game
