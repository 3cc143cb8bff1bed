#include "game/dices/FirstMoveSelector.h"

#include "game/dices/RandomDicesGenerators.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"

namespace game
{

using enum OwnerTypes;

namespace
{

constexpr int MaxThrowsNumber = 3;     // ties that are shown
constexpr int GamesUntilForcedTie = 6; // with smart dice
constexpr int FirstThrowsCountThatUserMustWin = 2;
constexpr int MaxWonThrowsInARow = 2;
constexpr int PlayerWon = 1, OpponentWon = 2;

RandomDices Swapped(RandomDices dices)
{
    return {dices.Second, dices.First};
}

} // namespace

FirstMoveSelector::FirstMoveSelector(GameContext& game, DicesController& dices)
    : m_game(game), m_dices(dices),
      m_subscriptions{game.Events.Dices.AnimationFinished.Subscribe([this] { ++m_landedDices; }),
          game.Events.FirstMove.IntroFinished.Subscribe([this] { m_game.Scene.StartRoutine(Select()); })}
{
}

engine::Routine FirstMoveSelector::Select()
{
    co_await engine::Seconds(0.5);

    auto& level = m_game.Profile.LevelSettings;
    if (level.HasProgress())
        m_game.Events.FirstMove.PlayerSelected.Raise(
            {OwnerTypes(level.ThrownDicesData().OwnersTypeInt), true, false});
    else
        co_await SelectForNewGame();
    for (engine::Subscription& subscription : m_subscriptions)
        subscription.End();
}

engine::Routine FirstMoveSelector::SelectForNewGame()
{
    RandomDices dices;
    for (int throws = 1; dices.IsDoublet(); ++throws)
    {
        dices = DecideDices();
        if (throws > MaxThrowsNumber && dices.IsDoublet()) continue;

        m_landedDices = 0;
        m_dices.ThrowDiceForFirstMoveSelector(White, dices.First);
        m_dices.ThrowDiceForFirstMoveSelector(Black, dices.Second);
        // Both: a late one would be taken for the end of the winner's throw.
        co_await engine::Until([this] { return m_landedDices >= 2; });
    }

    const OwnerTypes winner = dices.First > dices.Second ? White : Black;
    m_game.Events.FirstMove.BeforePlayerSelected.Raise({int(winner), dices.First, dices.Second, true});
    m_game.Hints.OnFirstDiceThrow(
        [this, winner] {
            m_game.Events.FirstMove.PlayerSelected.Raise({winner, false, true});
        });
}

RandomDices FirstMoveSelector::DecideDices()
{
    if (const auto dices = DecideForNewPlayer()) return *dices;
    if (const auto dices = DecideBySmartDices()) return *dices;

    const RandomDices thrown = RandomDices::Throw(engine::Host::Current().GameChance());
    return thrown.IsDoublet() ? thrown : DecideBySides(thrown);
}

std::optional<RandomDices> FirstMoveSelector::DecideForNewPlayer() const
{
    const OpeningThrow opening = m_game.Rules.Opening();
    if (opening == OpeningThrow::ByChance) return {};
    if (opening == OpeningThrow::ThreeAndOne) return RandomDices{3, 1};

    engine::Random& chance = engine::Host::Current().GameChance();
    const int player = chance.Range(2, 7);
    return RandomDices{player, chance.Range(1, player)};
}

/// The opening throw is the first one of the winner's set.
std::optional<RandomDices> FirstMoveSelector::DecideBySmartDices()
{
    if (!IsPlayedWithSmartDices(m_game)) return {};

    engine::Random& chance = engine::Host::Current().GameChance();
    auto& settings = m_game.Profile.ControlledRandomSettings;
    if (!std::exchange(m_isTieCounted, true)) settings.RoundsAfterFirstDoubleMoveCount += 1;
    if (settings.RoundsAfterFirstDoubleMoveCount >= GamesUntilForcedTie)
    {
        settings.RoundsAfterFirstDoubleMoveCount = 0;
        const int value = chance.Range(1, 7);
        return RandomDices{value, value};
    }
    if (!SelectSetForPlayerAndBot(m_game, SmartDiceBegin::WithoutDoublet)) return {};

    RandomDices thrown;
    while (thrown.IsDoublet())
        thrown = RandomDices::Throw(chance);
    DecideBySides(thrown);

    auto& level = m_game.Profile.LevelSettings;
    const bool isPlayerFirst = settings.FirstMoveWinner() == PlayerWon;
    const SmartDiceSet set = isPlayerFirst ? level.SmartDicePlayerSet.Get() : level.SmartDiceBotSet.Get();
    if (isPlayerFirst)
        level.SmartDicePlayerLastIndexOfSet += 1;
    else
        level.SmartDiceBotLastIndexOfSet += 1;
    const int lower = std::min(set[0], set[1]), higher = std::max(set[0], set[1]);
    return isPlayerFirst ? RandomDices{higher, lower} : RandomDices{lower, higher};
}

RandomDices FirstMoveSelector::DecideBySides(RandomDices dices)
{
    if (m_game.Profile.GameSettings.LevelsCounter <= FirstThrowsCountThatUserMustWin &&
        dices.First < dices.Second)
        dices = Swapped(dices);

    auto& settings = m_game.Profile.ControlledRandomSettings;
    int winner = dices.First > dices.Second ? PlayerWon : OpponentWon;
    int wonInARow = winner == settings.FirstMoveWinner() ? settings.FirstMoveWonGamesInARow() + 1 : 1;
    if (wonInARow > MaxWonThrowsInARow)
    {
        dices = Swapped(dices);
        winner = winner == PlayerWon ? OpponentWon : PlayerWon;
        wonInARow = 1;
    }
    settings.SetFirstMoveWinnerAndGames(winner, wonInARow);
    return dices;
}

} // namespace game
