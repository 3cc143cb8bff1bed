#pragma once

#include "game/GameModeController.h"
#include "profile/ExtendedParams.h"
#include "profile/UserExperienceLevel.h"
#include "shell/menu/MainMenuWindowView.h"
#include "ui/windows/IWindowsManager.h"

namespace shell
{

/// Leads a new player from the menu into their first game: by a question, and later by a hand that points to
/// it, with all else of the menu covered.
class WelcomeController
{
public:
    WelcomeController(const profile::ExtendedParams& params, profile::UserProfileManager& profile,
        game::GameModeController& gameMode)
        : m_params(params), m_profile(profile), m_gameMode(gameMode)
    {
    }
    ~WelcomeController() { Dispose(); }

    void OnMainMenuWindowShow(MainMenuWindowView& view, ui::IWindowsManager& windows);
    /// A hand that hasn't come yet stays away.
    void Dispose() { m_showingHand.Stop(); }

private:
    bool IsFirstGameUnfinished() const;
    void StartFirstGame(profile::UserExperienceLevel level);

    const profile::ExtendedParams& m_params;
    profile::UserProfileManager& m_profile;
    game::GameModeController& m_gameMode;
    engine::RoutineHandle m_showingHand;
};

} // namespace shell
