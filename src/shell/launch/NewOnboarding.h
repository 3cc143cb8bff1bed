#pragma once

#include "profile/GameSettings.h"
#include "profile/TutorialSettings.h"
#include "profile/UserProfileManager.h"

namespace shell
{

/// Players who come new learn the game with moves that go die by die, and keep them.
inline void MarkNewInstallation(profile::UserProfileManager& profile)
{
    if (!profile.GameSettings.IsTutorialCompleted)
        profile.TutorialSettings.AppWasInstalledAfterNewOnboarding = true;
}

/// As if the player had learned the game: neither welcome nor lessons come.
inline void SkipLessons(profile::UserProfileManager& profile)
{
    auto& tutorial = profile.TutorialSettings;
    if (!tutorial.WasWelcomePopupShown())
        tutorial.SetUserExperienceLevel(profile::UserExperienceLevel::Experienced);
    tutorial.WasNewOnboardingTutorialShown = true;
    profile.GameSettings.IsTutorialCompleted = true;
}

} // namespace shell
