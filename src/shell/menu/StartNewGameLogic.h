#pragma once

#include "game/GameModeController.h"
#include "ui/windows/IWindowsManager.h"

namespace shell
{

/// What a new-game button does: it asks first when a match would be lost, then lets the player choose how the
/// next one is played.
class StartNewGameDefaultLogic
{
public:
    StartNewGameDefaultLogic(profile::UserProfileManager& profile, ui::IWindowsManager& windows)
        : m_profile(profile), m_windows(windows)
    {
    }
    virtual ~StartNewGameDefaultLogic() = default;

    virtual void StartNewGame();

protected:
    profile::UserProfileManager& Profile() const { return m_profile; }
    ui::IWindowsManager& Windows() const { return m_windows; }
    virtual void BeforeGameOptions() {}

private:
    void ShowGameOptionsWindow(bool isAnimated);

    profile::UserProfileManager& m_profile;
    ui::IWindowsManager& m_windows;
};

/// The player's very first game begins at once, as a match that isn't over too soon.
class StartNewNoOnePointGameLogic final : public StartNewGameDefaultLogic
{
public:
    StartNewNoOnePointGameLogic(profile::UserProfileManager& profile, ui::IWindowsManager& windows,
        game::GameModeController& gameMode)
        : StartNewGameDefaultLogic(profile, windows), m_gameMode(gameMode)
    {
    }

    void StartNewGame() override;

private:
    game::GameModeController& m_gameMode;
};

namespace StartNewGameLogicFactory
{
/// Where there are no matches to one point, this also takes back a choice of one.
std::unique_ptr<StartNewGameDefaultLogic> Create(const profile::ExtendedParams& params,
    profile::UserProfileManager& profile, ui::IWindowsManager& windows, game::GameModeController& gameMode);
} // namespace StartNewGameLogicFactory

} // namespace shell
