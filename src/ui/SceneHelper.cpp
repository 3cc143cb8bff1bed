/*
 * Moves between scenes and remembers the scene and the top window that were left. Load notes
 * these, unloads the windows and asks the host for the scene; OnLoaded finishes the change when
 * the host reports it, first with the caller's callback, then with OnSceneLoadedEvent.
 */
#include "ui/SceneHelper.h"

#include "core/di/GlobalContext.h"
#include "engine/EnumNames.h"
#include "engine/Host.h"
#include "ui/windows/WindowsManager.h"

namespace ui
{

SceneHelper& SceneHelper::Current()
{
    return engine::Host::Current().State<SceneHelper>();
}

SceneHelper::SceneHelper()
{
    engine::Scenes& scenes = engine::Host::Current().Scenes();
    m_loaded =
        scenes.Loaded.Subscribe([this](const std::string& name, engine::SceneMode) { OnLoaded(name); });
    // An active scene with a name outside ProjectScenes counts as Gdpr.
    m_currentScene = TryGetScene(scenes.ActiveName()).value_or(ProjectScenes::Gdpr);
}

std::optional<ProjectScenes> SceneHelper::TryGetScene(std::string_view sceneName)
{
    return engine::EnumFrom<ProjectScenes>(sceneName);
}

void SceneHelper::LoadScene(ProjectScenes scene, std::function<void()> completed)
{
    Current().Load(scene, std::move(completed));
}

void SceneHelper::Load(ProjectScenes scene, std::function<void()> completed)
{
    m_completed = std::move(completed);
    m_prevScene = m_currentScene;
    BeforeLoadScene.Raise(scene);
    if (auto* windows = core::GlobalContext::Current().GetInstance<WindowsManager>())
    {
        // Has to be read before Unload takes the windows away.
        const IWindowController* top = windows->GetTop();
        m_prevWindow = top ? top->ScreenId() : std::string();
        windows->Unload();
    }
    engine::Host::Current().Scenes().Load(std::string(engine::NameOf(scene)));
    m_currentScene = scene;
}

void SceneHelper::OnLoaded(const std::string& name)
{
    const auto scene = TryGetScene(name);
    if (!scene) return;

    m_currentScene = *scene;
    // The member is emptied before the call, so a callback that loads another scene can store a
    // new one there.
    if (const auto completed = std::exchange(m_completed, nullptr)) completed();
    OnSceneLoadedEvent.Raise(*scene);
}

void TimeHelper::SetTimeScale(float scale)
{
    engine::Host::Current().GameTime().SetScale(scale);
}

} // namespace ui
