#pragma once

#include "game/Sides.h"
#include "profile/TutorialSettings.h"
#include "ui/SceneHelper.h"

#include <string>

namespace run
{

/// A game to go on from, to see what comes up in it.
struct StoredGame
{
    /// "23:2 12:5": so many checkers on each place.
    std::string White;
    std::string Black;
    game::OwnerTypes Thrower = game::OwnerTypes::White;
    int FirstDice = 0;
    int SecondDice = 0;
    /// What the player has said of themselves.
    profile::UserExperienceLevel Level = profile::UserExperienceLevel::NeverPlayed;
    /// That they have begun so far.
    int GamesCount = 1;

    // Into the profile of the running program. They throw when nothing could go on from there.

    /// The menu then offers it.
    void Store() const { StoreFor(ui::ProjectScenes::Menu); }
    /// It takes the place of the one that is being played.
    void StoreInGame() const { StoreFor(ui::ProjectScenes::Game); }

private:
    void StoreFor(ui::ProjectScenes scene) const;
};

} // namespace run
