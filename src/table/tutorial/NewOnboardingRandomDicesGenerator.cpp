/*
 * Picks a throw that lets a user's checker enter from the bar, as long as the bar hasn't been
 * explained to them. It gives no throw when onboarding is off, the player is experienced or isn't
 * the user, or the bar is empty.
 */
#include "table/tutorial/NewOnboardingRandomDicesGenerator.h"
#include "engine/Host.h"

#include "engine/Host.h"
#include "game/board/Board.h"
#include "game/turn/PlayerBase.h"
#include "profile/TutorialSettings.h"

namespace table
{

std::optional<game::RandomDices> NewOnboardingRandomDicesGenerator::GetRandomDices(
    const game::PlayerBase& player, const game::Board& board)
{
    const auto& tutorial = m_profile.TutorialSettings;
    const game::OwnerTypes side = player.OwnerType();
    if (!m_params.IsNewOnboardingEnabled() || !tutorial.IsInexperiencedPlayer() ||
        tutorial.WasFirstCheckerInBarSituationShown || player.CountsAs() != game::PlayerTypes::User ||
        board.Bar(side).CheckersCount() == 0)
        return {};

    std::vector<int> entering;
    for (int value = 1; value <= 6; ++value)
    {
        // A checker enters as many points from its side's bar as the die shows, in the direction
        // that side moves.
        const int point = game::BarOf(side) + value * DirectionOf(side);
        if (board.Stations()[std::size_t(point)].IsFreeFor(side)) entering.push_back(value);
    }
    // With all six entry points closed no throw could help, so none is offered.
    if (entering.empty()) return {};

    engine::Random& chance = engine::Host::Current().GameChance();
    // Each die is picked separately from the values that enter, so doubles are possible: with 2
    // and 5 open, the throw is 2-2, 2-5, 5-2 or 5-5.
    const auto choose = [&] { return entering[std::size_t(chance.Range(0, int(entering.size())))]; };
    const int first = choose();
    return game::RandomDices{first, choose()};
}

} // namespace table
