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
    BotCubeLogicConstant(profile::LevelSettings& level, const PipsLeft& pipsLeft, const CubeConfig& config,
        OwnerTypes owner, PlayerTypes countsAs)
        : m_pipsLeft(pipsLeft), m_config(config), m_owner(owner), m_countsAs(countsAs)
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
        return m_countsAs == PlayerTypes::Bot && m_pipsLeft.GetMovesDiff(m_owner) >= m_offerCubeMoves;
    }
    bool CanAcceptCube() const override
    {
        const int lead = m_pipsLeft.GetMovesDiff(m_owner);
        const int opponentsMoves = m_pipsLeft.GetMoves(GetOppositeOwnerType(m_owner));
        const bool isLosing = lead < 0 && opponentsMoves < m_config.BotAcceptLimit;
        return !isLosing && lead >= m_acceptCubeMoves;
    }

private:
    const PipsLeft& m_pipsLeft;
    const CubeConfig& m_config;
    OwnerTypes m_owner;
    PlayerTypes m_countsAs;
    int m_offerCubeMoves = 0;
    int m_acceptCubeMoves = 0;
};

/// Another mind for every player that is made.
class BotCubeLogicRandom final : public IBotCubeLogic
{
public:
    BotCubeLogicRandom(const PipsLeft& pipsLeft, OwnerTypes owner, PlayerTypes countsAs)
        : m_pipsLeft(pipsLeft), m_owner(owner), m_countsAs(countsAs),
          m_cubeMoves(Chance().Range(CubeConfig().BotOfferMin, CubeConfig().BotOfferMax + 1))
    {
    }

    bool CanOfferCube() const override
    {
        return m_countsAs == PlayerTypes::Bot && m_pipsLeft.GetMovesDiff(m_owner) > m_cubeMoves;
    }
    bool CanAcceptCube() const override { return -m_pipsLeft.GetMovesDiff(m_owner) <= m_cubeMoves; }

private:
    const PipsLeft& m_pipsLeft;
    OwnerTypes m_owner;
    PlayerTypes m_countsAs;
    int m_cubeMoves;
};

} // namespace

std::unique_ptr<IBotCubeLogic> CreateBotCubeLogic(GameContext& game, const PipsLeft& pipsLeft,
    const CubeConfig& config, OwnerTypes owner, PlayerTypes countsAs)
{
    if (game.Params.CubeVersion() == int(profile::CubeVersions::RandomEveryTime))
        return std::make_unique<BotCubeLogicRandom>(pipsLeft, owner, countsAs);
    return std::make_unique<BotCubeLogicConstant>(
        game.Profile.LevelSettings, pipsLeft, config, owner, countsAs);
}

} // namespace game
