#pragma once

#include "engine/Event.h"
#include "engine/ObjectRef.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine
{

class Host;
class Object;

/// What becomes of a load or an unload that was asked for.
class SceneChange
{
public:
    bool IsDone() const { return m_isDone; }
    /// False also when it ended without effect: no such scene, or building it failed.
    bool HasSucceeded() const { return m_hasSucceeded; }

private:
    friend class Scenes;

    bool m_isDone = false;
    bool m_hasSucceeded = false;
};

enum class SceneMode
{
    Replacing,
    OnTop,
};

/// The loaded scenes. A change is asked for at any time and takes place at the end of the frame.
class Scenes
{
public:
    struct Entry
    {
        std::string Name;
        std::function<void(Object& root)> Build;
    };

    explicit Scenes(Host& host) : m_host(host) {}

    Event<Scenes, const std::string&, SceneMode> Loaded;
    /// The scene is still whole.
    Event<Scenes, const std::string&> Unloading;

    /// The place in the list is the build index.
    void SetList(std::vector<Entry> list) { m_list = std::move(list); }

    std::shared_ptr<const SceneChange> Load(int index);
    std::shared_ptr<const SceneChange> Load(const std::string& name, SceneMode mode = SceneMode::Replacing);
    std::shared_ptr<const SceneChange> Unload(const std::string& name);

    /// Empty before the first scene is there.
    const std::string& ActiveName() const;
    /// The tree of a loaded scene; of the active one without a name.
    Object* Find(const std::string& name = {}) const;
    /// All loaded ones, and the one that holds what survives them, which comes first.
    std::vector<Object*> Roots() const;
    /// The first loaded component of this type, inactive ones and those without their created callback too.
    template <class T>
    T* FindComponent() const;

    /// Survives every change of scene.
    Object& Persistent() const { return *m_persistent; }
    void MakePersistent(Object& object);

private:
    friend class Host;

    struct Request
    {
        std::string Name;
        SceneMode Mode;
        bool IsUnload;
        std::shared_ptr<SceneChange> Change;
    };
    struct LoadedScene
    {
        std::string Name;
        Object* Root;
    };

    void Begin();
    void CarryOut();
    void UnloadAll();
    void LoadNow(const Request& request);
    bool UnloadNow(const std::string& name);
    void Destroy(Object& root);

    Host& m_host;
    std::vector<Entry> m_list;
    std::vector<Request> m_requests;
    std::vector<LoadedScene> m_loaded;
    std::vector<std::unique_ptr<Object>> m_trees;
    Object* m_persistent = nullptr;
    bool m_hasBegun = false;
    bool m_isFirstLoaded = false;
};

} // namespace engine

#include "engine/Object.h"

template <class T>
T* engine::Scenes::FindComponent() const
{
    for (Object* root : Roots())
        if (T* found = root->FindBelow<T>()) return found;
    return nullptr;
}
