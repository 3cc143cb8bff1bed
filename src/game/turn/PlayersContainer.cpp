#include "game/turn/PlayersContainer.h"

#include "game/turn/Bot.h"
#include "game/turn/Player.h"

namespace game
{

PlayersContainer::PlayersContainer(GameContext& game, const PipsLeft& pipsLeft, const CubeConfig& cubeConfig)
    : m_game(game), m_pipsLeft(pipsLeft), m_cubeConfig(cubeConfig),
      m_scoreSystems(BotVersions(game.Params.BotVersion()))
{
    CreatePlayers(game.Data.GameplayType);
}

void PlayersContainer::CreatePlayers(GameplayType type)
{
    for (auto& player : m_players)
        if (player)
        {
            player->SetIsActivated(false);
            player->Moves.clear();
            m_formerPlayers.push_back(std::move(player));
        }

    for (const OwnerTypes owner : {OwnerTypes::White, OwnerTypes::Black})
    {
        auto& player = m_players[owner == OwnerTypes::White ? 0 : 1];
        const bool isUsers = owner == m_game.Data.UserColor;
        if (type == GameplayType::PvP || (type == GameplayType::PvB && isUsers))
            player = MakeUser(owner);
        else if (type == GameplayType::Autocomplete)
            player = MakeAutocompleteBot(owner);
        else
            player = MakeBot(owner);
    }

    for (Checker& checker : m_game.Board.Checkers())
        checker.IsOwnedByUser = GetPlayer(checker.OwnerType).CountsAs() == PlayerTypes::User;
    for (const OwnerTypes owner : {OwnerTypes::White, OwnerTypes::Black})
        m_game.Board.Home(owner).SetPlayerType(GetPlayer(owner).PlayedBy());
}

std::unique_ptr<PlayerBase> PlayersContainer::MakeUser(OwnerTypes owner)
{
    return std::make_unique<Player>(m_game, m_pipsLeft, m_cubeConfig, owner);
}

std::unique_ptr<PlayerBase> PlayersContainer::MakeBot(OwnerTypes owner)
{
    return std::make_unique<Bot>(m_game, owner, PlayerTypes::Bot, m_scoreSystems.Create(),
        CreateBotCubeLogic(m_game, m_pipsLeft, m_cubeConfig, owner, PlayerTypes::Bot));
}

std::unique_ptr<PlayerBase> PlayersContainer::MakeAutocompleteBot(OwnerTypes owner)
{
    const PlayerTypes countsAs = owner == m_game.Data.UserColor ? PlayerTypes::User : PlayerTypes::Bot;
    return std::make_unique<Bot>(m_game, owner, countsAs, m_scoreSystems.CreateForAutocomplete(),
        CreateBotCubeLogic(m_game, m_pipsLeft, m_cubeConfig, owner, countsAs));
}

} // namespace game
