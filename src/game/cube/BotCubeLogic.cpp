#include "game/cube/BotCubeLogic.h"

#include "profile/LevelSettings.h"

namespace game
{

namespace
{

engine::Random& Chance()
{
    return engine::Host::Current().GameChance();
}

/// Made up once a game, and kept with it.
class BotCubeLogicConstant final : public IBotCubeLogic
{
public:
    BotCubeLogicConstant(profile::LevelSettings& level, const MovesLeft& movesLeft, const CubeConfig& config,
        OwnerTypes owner, PlayerTypes gameFlowType)
        : m_movesLeft(movesLeft), m_config(config), m_owner(owner), m_gameFlowType(gameFlowType)
    {
        if (!level.HasProgress())
        {
            level.BotOfferCubeMoves = Chance().Range(config.BotOfferMin, config.BotOfferMax + 1);
            level.BotAcceptCubeMoves = Chance().Range(config.BotAcceptMin, config.BotAcceptMax + 1);
        }
        m_offerCubeMoves = level.BotOfferCubeMoves;
        m_acceptCubeMoves = level.BotAcceptCubeMoves;
    }

    bool CanOfferCube() const override
    {
        return m_gameFlowType == PlayerTypes::Bot && m_movesLeft.GetMovesDiff(m_owner) >= m_offerCubeMoves;
    }
    bool CanAcceptCube() const override
    {
        const int lead = m_movesLeft.GetMovesDiff(m_owner);
        const int opponentsMoves = m_movesLeft.GetMoves(GetOppositeOwnerType(m_owner));
        const bool isLosing = lead < 0 && opponentsMoves < m_config.BotAcceptLimit;
        return !isLosing && lead >= m_acceptCubeMoves;
    }

private:
    const MovesLeft& m_movesLeft;
    const CubeConfig& m_config;
    OwnerTypes m_owner;
    PlayerTypes m_gameFlowType;
    int m_offerCubeMoves = 0;
    int m_acceptCubeMoves = 0;
};

/// Another mind for every player that is made.
class BotCubeLogicRandom final : public IBotCubeLogic
{
public:
    BotCubeLogicRandom(const MovesLeft& movesLeft, OwnerTypes owner, PlayerTypes gameFlowType)
        : m_movesLeft(movesLeft), m_owner(owner), m_gameFlowType(gameFlowType),
          m_cubeMoves(Chance().Range(CubeConfig().BotOfferMin, CubeConfig().BotOfferMax + 1))
    {
    }

    bool CanOfferCube() const override
    {
        return m_gameFlowType == PlayerTypes::Bot && m_movesLeft.GetMovesDiff(m_owner) > m_cubeMoves;
    }
    bool CanAcceptCube() const override { return -m_movesLeft.GetMovesDiff(m_owner) <= m_cubeMoves; }

private:
    const MovesLeft& m_movesLeft;
    OwnerTypes m_owner;
    PlayerTypes m_gameFlowType;
    int m_cubeMoves;
};

} // namespace

std::unique_ptr<IBotCubeLogic> CreateBotCubeLogic(GameContext& game, const MovesLeft& movesLeft,
    const CubeConfig& config, OwnerTypes owner, PlayerTypes gameFlowType)
{
    if (game.Params.CubeVersion() == int(profile::CubeVersions::RandomEveryTime))
        return std::make_unique<BotCubeLogicRandom>(movesLeft, owner, gameFlowType);
    return std::make_unique<BotCubeLogicConstant>(
        game.Profile.LevelSettings, movesLeft, config, owner, gameFlowType);
}

} // namespace game
