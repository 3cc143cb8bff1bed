#pragma once

#include "table/tutorial/TutorialStepsController.h"

namespace table
{

/// Teaches a new player on the table of their first game. What it has shown it never shows again, and one
/// that was interrupted goes on from the last step that can be.
class NewOnboardingTutorialController
{
public:
    explicit NewOnboardingTutorialController(profile::UserProfileManager& profile) : m_profile(profile) {}

    /// Who goes on with a match has learned the game, and keeps that match.
    static bool IsNeeded(profile::UserProfileManager& profile, const profile::ExtendedParams& params);

    engine::Event<NewOnboardingTutorialController> OnTutorialFinish;

    /// The game behind it has its board and a throw of the opponent's in the profile when it is over.
    void Run(TutorialStepsController& steps, const TutorialTable& table);
    bool IsTutorialRunning() const { return m_isRunning; }

private:
    void StoreGame(const profile::BoardData& board);

    profile::UserProfileManager& m_profile;
    bool m_isRunning = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace table
