#include "game/dices/RandomDicesGenerators.h"

#include "engine/Assets.h"
#include "game/GameContext.h"
#include "game/dices/DoubletsCycle.h"
#include "game/dices/SmartDiceLocalSets.h"
#include "game/turn/PlayerBase.h"
#include "persistence/records/Container.h"
#include "profile/GameException.h"
#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"

namespace game
{

namespace
{

engine::Random& DicesChance()
{
    return engine::Host::Current().GameChance();
}

/// Each side throws one doublet in six throws. The cycles go on from game to game.
class ControlledRandomDicesGenerator final : public IRandomDicesGenerator
{
public:
    explicit ControlledRandomDicesGenerator(profile::UserProfileManager& profile) : m_profile(profile) {}

    void OnFirstMove(bool isPlayerMove) override
    {
        using enum DoubletsCycle::Opening;
        m_profile.RoundSettings.IsRandomControlled = true;
        Store(PlayerTypes::User, DoubletsCycle::Begin(isPlayerMove ? ByThisSide : ByOther, DicesChance()));
        Store(PlayerTypes::Bot, DoubletsCycle::Begin(isPlayerMove ? ByOther : ByThisSide, DicesChance()));
    }

    RandomDices GetRandomDices(const PlayerBase& player) override
    {
        if (!m_profile.RoundSettings.IsRandomControlled) return RandomDices::Throw(DicesChance());

        const auto& settings = m_profile.ControlledRandomSettings;
        DoubletsCycle cycle = player.CountsAs() == PlayerTypes::User
                                  ? DoubletsCycle{settings.UserMoveInDoubletsCycleIndex,
                                        settings.UserGrantedDoubletInCycleIndex}
                                  : DoubletsCycle{settings.OpponentMoveInDoubletsCycleIndex,
                                        settings.OpponentGrantedDoubletInCycleIndex};
        const RandomDices thrown = cycle.Throw(DicesChance());
        Store(player.CountsAs(), cycle);
        return thrown;
    }

private:
    void Store(PlayerTypes type, const DoubletsCycle& cycle)
    {
        auto& settings = m_profile.ControlledRandomSettings;
        if (type == PlayerTypes::User)
        {
            settings.UserMoveInDoubletsCycleIndex = cycle.MoveIndex;
            settings.UserGrantedDoubletInCycleIndex = cycle.GrantedIndex;
        }
        else
        {
            settings.OpponentMoveInDoubletsCycleIndex = cycle.MoveIndex;
            settings.OpponentGrantedDoubletInCycleIndex = cycle.GrantedIndex;
        }
    }

    profile::UserProfileManager& m_profile;
};

/// Plays the prepared sets that lie with the game.
class SmartDicesGenerator final : public IRandomDicesGenerator
{
public:
    explicit SmartDicesGenerator(GameContext& game) : m_game(game) {}

    RandomDices GetRandomDices(const PlayerBase& player) override
    {
        auto& level = m_game.Profile.LevelSettings;
        return player.OwnerType() == OwnerTypes::White
                   ? Next(level.SmartDicePlayerSet, level.SmartDicePlayerLastIndexOfSet)
                   : Next(level.SmartDiceBotSet, level.SmartDiceBotLastIndexOfSet);
    }

private:
    template <class Set, class Index>
    RandomDices Next(const Set& set, Index& index)
    {
        const auto isThrowLeft = [&]
        { return index >= 0 && index < SmartDiceThrowsCount && IsWhole(set.Get()); };
        if (!isThrowLeft() && (!SelectSetForPlayerAndBot(m_game, SmartDiceBegin::Anyhow) || !isThrowLeft()))
            return RandomDices::Throw(DicesChance());

        const std::size_t place = 2 * std::size_t(index);
        index += 1;
        const SmartDiceSet dices = set.Get();
        return {dices[place], dices[place + 1]};
    }

    GameContext& m_game;
};

SmartDiceSet ReadSet(int pips, SmartDiceBegin begin)
{
    using enum profile::GameExceptionModuleType;
    using enum profile::GameExceptionReasonType;
    const std::string name = fmt::format("smart_dice/smart_dice_set_{}", pips);
    std::string file;
    try
    {
        file = engine::ReadAsset(name);
    }
    catch (const std::exception&)
    {
        profile::SendGameException({game, name, no_file});
    }
    SmartDiceLocalSets record;
    const auto read = persistence::DeserializeContainer(
        {reinterpret_cast<const std::uint8_t*>(file.data()), file.size()}, record);
    const auto* sets = read ? record.Sets.Find(std::uint8_t(pips)) : nullptr;
    const SmartDiceSet set = sets ? DrawSmartDiceSet(*sets, begin, DicesChance()) : SmartDiceSet();
    if (set.empty())
        profile::SendGameException(
            {user_profile, {}, parse_error, "Vavivodiza.Game.SmartDiceSetsGetter", read.Error()});
    return set;
}

} // namespace

std::unique_ptr<IRandomDicesGenerator> CreateRandomDicesGenerator(GameContext& game)
{
    if (IsPlayedWithSmartDices(game)) return std::make_unique<SmartDicesGenerator>(game);
    return std::make_unique<ControlledRandomDicesGenerator>(game.Profile);
}

bool IsPlayedWithSmartDices(const GameContext& game)
{
    const profile::SmartDiceParams& params = game.Params.SmartDice();
    return params.IsSmartDiceEnabled() &&
           (game.Mode == GameModeType::Default || game.Mode == GameModeType::Tutorial ||
               params.IsSmartDiceDcLoPfhEnabled());
}

bool SelectSetForPlayerAndBot(GameContext& game, SmartDiceBegin begin)
{
    const profile::SmartDiceParams& params = game.Params.SmartDice();
    const SmartDicePair pips =
        DrawSmartDicePips({params.SmartDicePlayerMinSetPips(), params.SmartDicePlayerMaxSetPips(),
                              params.SmartDiceBotMinPipsDiff(), params.SmartDiceBotMaxPipsDiff(),
                              params.IsSmartDiceBotLimitByPlayerEnabled()},
            DicesChance());
    const SmartDiceSet player = ReadSet(pips.Player, begin);
    const SmartDiceSet bot = player.empty() ? SmartDiceSet() : ReadSet(pips.Bot, begin);
    if (bot.empty()) return false;

    auto& level = game.Profile.LevelSettings;
    level.SmartDicePlayerSet = player;
    level.SmartDicePlayerLastIndexOfSet = 0;
    level.SmartDiceBotSet = bot;
    level.SmartDiceBotLastIndexOfSet = 0;
    return true;
}

} // namespace game
