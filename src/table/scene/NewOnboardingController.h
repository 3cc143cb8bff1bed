#pragma once

#include "profile/ExtendedParams.h"
#include "table/window/HomesController.h"

namespace table
{

/// What helps new players in a game. So far it has nothing to explain, and only counts the way home.
class NewOnboardingController
{
public:
    game::IExplainingGameSituationsController ExplainingGameSituationsController;

    void Init(game::Game& game, const profile::ExtendedParams& params)
    {
        if (params.IsNewOnboardingEnabled()) m_homesController.emplace(game);
    }

private:
    std::optional<HomesController> m_homesController;
};

} // namespace table
