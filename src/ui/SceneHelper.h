#pragma once

#include "engine/Event.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace ui
{

/// The program's scenes, by their build index.
enum class ProjectScenes
{
    Gdpr = 0,
    Bootstrap = 1,
    Menu = 2,
    Game = 3,
    Tutorial = 4,
};

/// The way from scene to scene. Its state belongs to the running host.
class SceneHelper
{
public:
    static SceneHelper& Current();

    /// The scene that is left is still whole.
    engine::Event<SceneHelper, ProjectScenes> BeforeLoadScene;
    engine::Event<SceneHelper, ProjectScenes> OnSceneLoadedEvent;

    /// At the end of the frame; of several calls the last one holds. The windows of this scene go at once.
    static void LoadScene(ProjectScenes scene, std::function<void()> completed = {});
    static std::optional<ProjectScenes> TryGetScene(std::string_view sceneName);

    ProjectScenes CurrentScene() const { return m_currentScene; }
    ProjectScenes PrevScene() const { return m_prevScene; }
    /// The screen id of the window that was on top when a scene was left last; empty when there was none.
    const std::string& PrevSceneWindow() const { return m_prevWindow; }

    SceneHelper();

private:
    void Load(ProjectScenes scene, std::function<void()> completed);
    void OnLoaded(const std::string& name);

    ProjectScenes m_currentScene = ProjectScenes::Gdpr;
    ProjectScenes m_prevScene = ProjectScenes::Gdpr;
    std::string m_prevWindow;
    std::function<void()> m_completed;
    engine::Subscription m_loaded;
};

/// How fast the game's time goes; the player's goes on.
namespace TimeHelper
{
void SetTimeScale(float scale);
inline void ResetTimeScale()
{
    SetTimeScale(1);
}
} // namespace TimeHelper

} // namespace ui
