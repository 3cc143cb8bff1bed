#pragma once

namespace profile
{
class UserProfileManager;
}

namespace game
{

/// How the dice fall that decide who begins.
enum class OpeningThrow
{
    ByChance,
    UserWins,
    ThreeAndOne, ///< so that one checker can be moved with both
};

/// What a game makes easier for who is new to it. Nowhere else do the rules ask what a player has been shown.
class GameRules
{
public:
    explicit GameRules(const profile::UserProfileManager& profile) : m_profile(profile) {}

    /// A checker that is moved with several dice lands with each of them, and is taken back the same way.
    bool AreMovesDieByDie() const;
    /// A tap may move a checker with several dice.
    bool AreDicesJoined() const;
    /// The computer may hit more than one checker in a turn.
    bool IsSecondHitAllowed() const;
    bool HasAutocomplete() const;
    OpeningThrow Opening() const;

private:
    const profile::UserProfileManager& m_profile;
};

} // namespace game
