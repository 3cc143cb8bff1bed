#pragma once

#include "game/GameContext.h"
#include "game/dices/Dice.h"
#include "game/dices/IRandomDicesGenerator.h"

namespace game
{

/// Throws the dice, shows what is left to play of them, and counts them in the profile.
class DicesController
{
public:
    /// In which the four dice of a doublet are shown as played.
    static constexpr std::array<std::size_t, 4> DicesUsingOrderDoublet{2, 3, 0, 1};

    explicit DicesController(GameContext& game);

    /// Seconds for which the last player's dice stay after the turn has passed.
    float DelayBeforeHidePreviousDices = 0.2f;

    /// A new throw. The player has its dice at once; only the pictures take their time.
    void ThrowRandomDices(PlayerBase& player);
    /// Shows a throw that was counted before.
    void ThrowDices(PlayerBase& player, const profile::ThrownDicesData& thrown);
    /// Shows and counts another throw in place of the player's. As after any new one, `MovesController` then
    /// has to take out what can't be played.
    void ReThrowDices(PlayerBase& player, RandomDices thrown);
    void ReThrowRandomDices(PlayerBase& player);
    /// Hides the other side's dice. False when the player's show these values already, in either order.
    bool ReThrowDicesIfTheyDiffer(PlayerBase& player, RandomDices thrown);
    /// Makes the opening throw of the two dice that were thrown for the first move.
    void PlayFirstMoveDicesAnimation(PlayerBase& winner);
    void ThrowDiceForFirstMoveSelector(OwnerTypes owner, int side);
    void ShowThrowDicesAnimation(
        OwnerTypes owner, PlayerTypes countsAs, RandomDices thrown, std::function<void()> onFinish);

    void UpdateDroppedDicesViews(const PlayerBase& player, Motion motion);
    void HideDices(OwnerTypes owner, Motion motion);
    void HideDicesBeforeThrowRandomDices(const PlayerBase& player, Motion motion);
    /// A single playable die is shown second.
    void SetSecondDiceValue(OwnerTypes owner, int value);

    bool WasFirstDicesThrown() const { return m_wasFirstDicesThrown; }
    int GetCanNotUseDicesCount(OwnerTypes owner) const;
    std::span<Dice> GetDices(OwnerTypes owner) { return m_dices[owner == OwnerTypes::White ? 0 : 1]; }
    std::span<const Dice> GetDices(OwnerTypes owner) const
    {
        return m_dices[owner == OwnerTypes::White ? 0 : 1];
    }

private:
    RandomDices GetRandomDices(const PlayerBase& player);
    void ThrowAndCount(PlayerBase& player, RandomDices dices);
    void OnDicesThrown(const PlayerBase& player, const profile::ThrownDicesData& thrown);
    Dice& GetFirstDice(OwnerTypes owner);
    engine::Routine HideLater(float delay, OwnerTypes owner, Motion motion);
    void ShowSpent(const PlayerBase& player);
    void ShowDoublet(const PlayerBase& player, Motion motion);

    GameContext& m_game;
    std::array<std::vector<Dice>, 2> m_dices;
    std::unique_ptr<IRandomDicesGenerator> m_randomDicesGenerator;
    bool m_wasFirstDicesThrown = false;
    bool m_isAutoCompleteActivated = false;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace game
