#include "game/dices/DicesController.h"

#include "game/dices/RandomDicesGenerators.h"
#include "game/turn/PlayerBase.h"
#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"
#include "sound/PlaybackController.h"

namespace game
{

using profile::ThrownDicesData;
using sound::PlaybackController;
using sound::SoundType;

DicesController::DicesController(GameContext& game)
    : m_game(game), m_randomDicesGenerator(CreateRandomDicesGenerator(game))
{
    for (const OwnerTypes owner : {OwnerTypes::White, OwnerTypes::Black})
        for (int i = 0; i < 4; ++i)
            m_dices[owner == OwnerTypes::White ? 0 : 1].emplace_back(game.Views.Board.Dice(owner, i));

    m_subscriptions = {game.Events.Autocomplete.OnAutocompleteChanged.Subscribe(
                           [this](bool isActive) { m_isAutoCompleteActivated = isActive; }),
        game.Events.FirstMove.BeforePlayerSelected.Subscribe(
            [this](const ThrownDicesData& thrown) {
                m_randomDicesGenerator->OnFirstMove(
                    OwnerTypes(thrown.OwnersTypeInt) == m_game.Data.UserColor);
            })};
}

void DicesController::ThrowRandomDices(PlayerBase& player)
{
    ThrowAndCount(player, GetRandomDices(player));
}

RandomDices DicesController::GetRandomDices(const PlayerBase& player)
{
    const RandomDices loaded =
        m_game.LoadedDices.GetRandomDices(player, m_game.Board).value_or(RandomDices());
    return loaded.First > 0 ? loaded : m_randomDicesGenerator->GetRandomDices(player);
}

void DicesController::ThrowAndCount(PlayerBase& player, RandomDices dices)
{
    const ThrownDicesData thrown{int(player.OwnerType()), dices.First, dices.Second};
    ThrowDices(player, thrown);
    OnDicesThrown(player, thrown);
}

void DicesController::ReThrowDices(PlayerBase& player, RandomDices thrown)
{
    HideDices(player.OwnerType(), Motion::Instant);
    ThrowAndCount(player, thrown);
}

void DicesController::ReThrowRandomDices(PlayerBase& player)
{
    ReThrowDices(player, GetRandomDices(player));
}

bool DicesController::ReThrowDicesIfTheyDiffer(PlayerBase& player, RandomDices thrown)
{
    HideDices(GetOppositeOwnerType(player.OwnerType()), Motion::Instant);
    const std::span<Dice> dices = GetDices(player.OwnerType());
    const RandomDices shown{dices[0].Side(), dices[1].Side()};
    if (shown == thrown || shown == RandomDices{thrown.Second, thrown.First}) return false;

    ReThrowDices(player, thrown);
    return true;
}

void DicesController::ThrowDices(PlayerBase& player, const ThrownDicesData& thrown)
{
    m_game.Events.Dices.BeforeDicesThrown.Raise({player.OwnerType(), thrown.IsFirstThrow});
    const bool isUsersDoublet = player.CountsAs() == PlayerTypes::User && thrown.IsDoublet();
    ShowThrowDicesAnimation(player.OwnerType(), player.CountsAs(), {thrown.Value1, thrown.Value2},
        [this, isUsersDoublet]
        {
            if (isUsersDoublet) PlaybackController::PlaySound(SoundType::GameDoubletThrown);
            m_game.Events.Dices.AnimationFinished.Raise();
        });
    player.DroppedDices = {thrown.Value1, thrown.Value2};
    m_wasFirstDicesThrown = true;
}

void DicesController::ShowThrowDicesAnimation(
    OwnerTypes owner, PlayerTypes countsAs, RandomDices thrown, std::function<void()> onFinish)
{
    const std::span<Dice> dices = GetDices(owner);
    dices[0].SetSide(thrown.First);
    dices[1].SetSide(thrown.Second);
    m_game.Views.Board.PlayThrow(owner, DiceTypes::Double, false,
        {.OnStart =
                [this, countsAs]
            {
                PlaybackController::PlaySound(SoundType::GameThrowDices);
                if (countsAs == PlayerTypes::User && !m_isAutoCompleteActivated)
                    m_game.Vibration.VibrateHaptic(HapticVibrationType::Medium);
            },
            .OnOneFrameBeforeFinish =
                [dices]
            {
                dices[0].SetState(DiceStates::Active);
                dices[1].SetState(DiceStates::Active);
            },
            .OnFinish =
                [this, dices, owner, thrown, onFinish = std::move(onFinish)]
            {
                if (!thrown.IsDoublet()) return onFinish();

                dices[2].SetSide(thrown.First);
                dices[3].SetSide(thrown.First);
                m_game.Views.Board.PlayDoublet(owner, onFinish);
            }});
}

void DicesController::OnDicesThrown(const PlayerBase& player, const ThrownDicesData& thrown)
{
    profile::UserProfileManager& profile = m_game.Profile;
    m_wasFirstDicesThrown = true;
    profile.LevelSettings.MoveNumber += 1;
    if (thrown.IsDoublet())
    {
        const bool isUser = player.CountsAs() == PlayerTypes::User;
        const auto count = [isUser](auto& settings)
        {
            if (isUser)
                settings.UserDoubleDiceCount += 1;
            else
                settings.OpponentDoubleDiceCount += 1;
        };
        count(profile.LevelSettings);
        count(profile.RoundSettings);
        count(profile.ControlledRandomSettings);
    }

    const int pips = (thrown.Value1 + thrown.Value2) * (thrown.IsDoublet() ? 2 : 1);
    if (player.OwnerType() == OwnerTypes::White)
    {
        profile.RoundSettings.UserCubePointsCount += pips;
        profile.LevelSettings.UserCubePointsCount += pips;
    }
    else
    {
        profile.RoundSettings.BotCubePointsCount += pips;
        profile.LevelSettings.BotCubePointsCount += pips;
    }
    m_game.Events.Dices.DicesThrown.Raise(thrown);
}

/// The user's is the second of their dice, the opponent's the first: together they are the winner's throw.
Dice& DicesController::GetFirstDice(OwnerTypes owner)
{
    return GetDices(owner)[owner == m_game.Data.UserColor ? 1 : 0];
}

void DicesController::ThrowDiceForFirstMoveSelector(OwnerTypes owner, int side)
{
    Dice& dice = GetFirstDice(owner);
    m_game.Views.Board.PlayThrow(owner, DiceTypes::Single, true,
        {.OnStart =
                [&dice, side]
            {
                dice.SetState(DiceStates::Hidden);
                dice.SetSide(side);
                PlaybackController::PlaySound(SoundType::GameThrowDices);
            },
            .OnOneFrameBeforeFinish = [&dice] { dice.SetState(DiceStates::Active); },
            .OnFinish = [this] { m_game.Events.Dices.AnimationFinished.Raise(); }});
}

void DicesController::PlayFirstMoveDicesAnimation(PlayerBase& winner)
{
    const OwnerTypes owner = winner.OwnerType();
    m_game.Events.Dices.BeforeDicesThrown.Raise({owner, true});

    const std::span<Dice> own = GetDices(owner);
    Dice& losers = GetFirstDice(GetOppositeOwnerType(owner));
    Dice& second = &GetFirstDice(owner) == &own[0] ? own[1] : own[0];
    second.SetSide(losers.Side());

    losers.View().PlayFirstMoveHideAnimation(
        [this, &losers]
        {
            losers.SetState(DiceStates::Hidden);
            m_game.Events.Dices.AnimationFinished.Raise();
        });
    second.SetState(DiceStates::Active);
    second.View().PlayFirstMoveShowAnimation([] {});

    const ThrownDicesData thrown{int(owner), own[0].Side(), own[1].Side(), true};
    winner.DroppedDices = {thrown.Value1, thrown.Value2};
    OnDicesThrown(winner, thrown);
}

void DicesController::UpdateDroppedDicesViews(const PlayerBase& player, Motion motion)
{
    if (!player.HasPossibleMove()) return ShowSpent(player);
    if (player.DroppedDices.IsDoublet) return ShowDoublet(player, motion);

    for (Dice& dice : GetDices(player.OwnerType()).first(2))
        if (player.DroppedDices.Has(dice.Side()))
            dice.SetState(DiceStates::Active, motion);
        else
            dice.SetState(
                player.DroppedDices.CanNotUse(dice.Side()) ? DiceStates::CanNotUse : DiceStates::Used);
}

void DicesController::ShowSpent(const PlayerBase& player)
{
    const std::span<Dice> dices = GetDices(player.OwnerType());
    const DroppedDices& dropped = player.DroppedDices;
    if (dropped.IsDoublet)
    {
        for (std::size_t k = 0; k < dices.size(); ++k)
            dices[DicesUsingOrderDoublet[k]].SetState(
                k < dropped.CanNotUseDices.size() ? DiceStates::CanNotUse : DiceStates::Used);
        return;
    }
    for (Dice& dice : dices.first(2))
    {
        const bool isLeft = dropped.Has(dice.Side());
        if (isLeft) m_game.Hints.OnDiceCanNotBeUsedAfterMove(dice);
        const bool isUnusable = isLeft || dropped.CanNotUse(dice.Side());
        dice.SetState(isUnusable ? DiceStates::CanNotUse : DiceStates::Used);
    }
}

void DicesController::ShowDoublet(const PlayerBase& player, Motion motion)
{
    const std::span<Dice> dices = GetDices(player.OwnerType());
    const std::size_t left = player.DroppedDices.Dices.size();
    for (std::size_t k = 0; k < dices.size(); ++k)
    {
        Dice& dice = dices[DicesUsingOrderDoublet[k]];
        if (k < player.DroppedDices.CanNotUseDices.size())
            dice.SetState(DiceStates::CanNotUse);
        else if (left + k < dices.size())
            dice.SetState(DiceStates::Used);
        else
            dice.SetState(DiceStates::Active, motion);
    }
}

void DicesController::HideDices(OwnerTypes owner, Motion motion)
{
    for (Dice& dice : GetDices(owner))
        dice.SetState(DiceStates::Hidden, motion);
}

void DicesController::HideDicesBeforeThrowRandomDices(const PlayerBase& player, Motion motion)
{
    m_game.Scene.StartRoutine(
        HideLater(DelayBeforeHidePreviousDices, GetOppositeOwnerType(player.OwnerType()), motion));
}

engine::Routine DicesController::HideLater(float delay, OwnerTypes owner, Motion motion)
{
    co_await engine::Seconds(delay);
    while (m_game.Views.Board.IsAnyCheckerMoving()) // they say why it goes there
        co_await engine::NextFrame();
    HideDices(owner, motion);
}

void DicesController::SetSecondDiceValue(OwnerTypes owner, int value)
{
    const std::span<Dice> dices = GetDices(owner);
    if (dices[1].Side() == value) return;

    dices[0].SetSide(dices[1].Side());
    dices[1].SetSide(value);
}

int DicesController::GetCanNotUseDicesCount(OwnerTypes owner) const
{
    return int(std::ranges::count(GetDices(owner), DiceStates::CanNotUse, &Dice::State));
}

} // namespace game
