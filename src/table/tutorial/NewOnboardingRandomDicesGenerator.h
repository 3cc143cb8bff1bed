#pragma once

#include "game/GameServices.h"
#include "profile/ExtendedParams.h"
#include "profile/UserProfileManager.h"

namespace table
{

/// While a new player hasn't been told about the bar, their checkers come back from it with the first throw.
class NewOnboardingRandomDicesGenerator final : public game::INewOnboardingRandomDicesGenerator
{
public:
    NewOnboardingRandomDicesGenerator(
        const profile::UserProfileManager& profile, const profile::ExtendedParams& params)
        : m_profile(profile), m_params(params)
    {
    }

    std::optional<game::RandomDices> GetRandomDices(
        const game::PlayerBase& player, const game::Board& board) override;

private:
    const profile::UserProfileManager& m_profile;
    const profile::ExtendedParams& m_params;
};

} // namespace table
