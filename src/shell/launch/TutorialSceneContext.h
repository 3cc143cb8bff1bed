#pragma once

#include "game/GameServices.h"
#include "shell/launch/SceneContextBase.h"
#include "table/TableWindows.h"
#include "table/tutorial/TutorialInstaller.h"

namespace shell
{

/// The tutorial, for those who want to see it again, and for new players where the first game doesn't teach.
class TutorialSceneContext final : public SceneContextBase
{
    ui::WindowsManager::Settings WindowSettings() const override;
    void OnLaunched() override;
    engine::Routine StartTutorial(engine::ObjectRef<table::TutorialWindowController> window);
    engine::Routine ShowResult();

    std::optional<table::TableWindows> m_tableWindows;
    // Nothing of a game's happens here.
    game::IExplainingGameSituationsController m_hints;
    game::INewOnboardingRandomDicesGenerator m_loadedDices;
    game::IGameRewards m_rewards;
    engine::Subscription m_tutorialFinished;
};

} // namespace shell
