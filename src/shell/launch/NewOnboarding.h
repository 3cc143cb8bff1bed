#pragma once

#include "profile/UserProfileManager.h"

namespace shell
{

/// Players who come new learn the game with moves that go die by die, and keep them.
inline void MarkNewInstallation(profile::UserProfileManager& profile)
{
    if (!profile.GameSettings.IsTutorialCompleted)
        profile.TutorialSettings.AppWasInstalledAfterNewOnboarding = true;
}

} // namespace shell
