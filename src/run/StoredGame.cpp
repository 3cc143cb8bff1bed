#include "run/StoredGame.h"

#include "core/di/ProjectContext.h"
#include "game/BoardDataUtils.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/UserProfileManager.h"

namespace run
{

void StoredGame::StoreFor(ui::ProjectScenes scene) const
{
    const profile::BoardData board = game::BoardDataUtils::Parse(White, Black);
    const profile::ThrownDicesData thrown{int(Thrower), FirstDice, SecondDice, false};
    if (!board.HasProgress() || !thrown.HasProgress())
        throw std::runtime_error("no game can go on from there");

    auto& profile = core::Need<profile::UserProfileManager>();
    if (!profile.IsInitialized()) throw std::runtime_error("the program has only just begun: wait first");
    profile.TutorialSettings.SetUserExperienceLevel(Level);
    profile.GameSettings.LevelsCounter = GamesCount;
    if (!profile.RoundSettings.HasProgress()) profile.RoundSettings.SetDefaultPoints();
    profile.LevelSettings.SetBoardData(board);
    profile.LevelSettings.SetThrownDicesData(thrown);
    ui::SceneHelper::LoadScene(scene);
}

} // namespace run
