/*
 * Gives fair dice when the advantage is 0, else pairs from prepared sets. With a positive
 * advantage BeginGame has to come before the first throw of each game, since it draws both sets
 * anew and resets the counts.
 */
#include "tools/trainer/Dice.h"

#include "tools/smart_dice/Sets.h"

namespace trainer
{

void Dice::BeginGame()
{
    if (m_advantage > 0) TakeSets(game::SmartDiceBegin::WithoutDoublet);
}

game::RandomDices Dice::Throw(int side)
{
    if (m_advantage == 0) return game::RandomDices::Throw(m_random);

    // Renews both sets, even if the other side has throws left.
    if (m_thrown[side] == game::SmartDiceThrowsCount) TakeSets(game::SmartDiceBegin::Anyhow);
    // The third throw finds a count of 2 and takes numbers 4 and 5.
    const std::size_t first = 2 * m_thrown[side]++;
    return {m_sets[side][first], m_sets[side][first + 1]};
}

void Dice::TakeSets(game::SmartDiceBegin begin)
{
    static const auto setsByPips = smart_dice::ThrowSets();
    // Equal limits leave just one difference to draw.
    const game::SmartDicePair pips =
        game::DrawSmartDicePips({.BotMinDifference = m_advantage, .BotMaxDifference = m_advantage}, m_random);
    m_sets[Computer] = DrawSmartDiceSet(setsByPips.at(std::uint8_t(pips.Bot)), begin, m_random);
    m_sets[Player] = DrawSmartDiceSet(setsByPips.at(std::uint8_t(pips.Player)), begin, m_random);
    m_thrown = {};
}

} // namespace trainer
