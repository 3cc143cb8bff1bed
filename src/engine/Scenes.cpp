/*
 * Keeps the object trees of the loaded scenes beside a persistent one and carries out the changes
 * asked for. Load and Unload queue a request and hand back its SceneChange; CarryOut empties the
 * queue and passes each request to LoadNow or UnloadNow. m_trees owns the roots, while m_loaded
 * names them in the order of loading, the first being the active scene. Begin has to come first,
 * since it makes the persistent tree.
 */
#include "engine/Scenes.h"

#include "engine/Host.h"
#include "engine/StartHook.h"

#include <fmt/format.h>

namespace engine
{

void Scenes::Begin()
{
    auto persistent = std::make_unique<Object>(m_host, "Persistent");
    persistent->Wake();
    m_persistent = persistent.get();
    m_trees.push_back(std::move(persistent));
}

std::shared_ptr<const SceneChange> Scenes::Load(int index)
{
    // An index outside the list becomes a name such as "number 7", so it fails in LoadNow like any
    // unknown name.
    const bool isKnown = index >= 0 && std::size_t(index) < m_list.size();
    return Load(isKnown ? m_list[std::size_t(index)].Name : fmt::format("number {}", index));
}

std::shared_ptr<const SceneChange> Scenes::Load(const std::string& name, SceneMode mode)
{
    return m_requests.emplace_back(Request{name, mode, false, std::make_shared<SceneChange>()}).Change;
}

std::shared_ptr<const SceneChange> Scenes::Unload(const std::string& name)
{
    return m_requests.emplace_back(Request{name, SceneMode::OnTop, true, std::make_shared<SceneChange>()})
        .Change;
}

const std::string& Scenes::ActiveName() const
{
    static const std::string none;
    return m_loaded.empty() ? none : m_loaded.front().Name;
}

Object* Scenes::Find(const std::string& name) const
{
    for (const LoadedScene& scene : m_loaded)
        if (name.empty() || scene.Name == name) return scene.Root;
    return nullptr;
}

std::vector<Object*> Scenes::Roots() const
{
    std::vector<Object*> roots;
    for (const auto& tree : m_trees)
        roots.push_back(tree.get());
    return roots;
}

void Scenes::MakePersistent(Object& object)
{
    // Below the persistent root, the object is out of reach when its scene's tree is destroyed.
    object.SetParent(*m_persistent, Keep::LocalPlace);
}

void Scenes::CarryOut()
{
    // What a new scene asks for in its first callbacks waits for the next frame.
    const auto requests = std::exchange(m_requests, {});
    for (const Request& request : requests)
    {
        if (request.IsUnload)
            request.Change->m_hasSucceeded = UnloadNow(request.Name);
        else
            LoadNow(request);
        request.Change->m_isDone = true;
    }
}

void Scenes::LoadNow(const Request& request)
{
    const auto entry = std::ranges::find(m_list, request.Name, &Entry::Name);
    // Looked up before anything is unloaded, so an unknown name leaves the present scenes as they
    // are.
    if (entry == m_list.end()) return LogError(fmt::format("There is no scene {}", request.Name));

    if (!std::exchange(m_hasBegun, true)) StartHook::RunAll(StartHook::When::BeforeFirstScene, m_host);
    if (request.Mode == SceneMode::Replacing)
        while (!m_loaded.empty())
            UnloadNow(m_loaded.back().Name);

    auto tree = std::make_unique<Object>(m_host, request.Name);
    Object& root = *tree;
    // Entered before Build, so that the scene can be found while it is being built, and UnloadNow
    // can take it down if that throws.
    m_trees.push_back(std::move(tree));
    m_loaded.push_back({request.Name, &root});
    try
    {
        entry->Build(root);
        root.Wake();
        request.Change->m_hasSucceeded = true;
    }
    catch (...)
    {
        LogCurrentException(fmt::format("Scene {} could not be built", request.Name));
        UnloadNow(request.Name);
        return;
    }
    m_host.Guard([&] { Loaded.Raise(request.Name, request.Mode); });
    if (!std::exchange(m_isFirstLoaded, true)) StartHook::RunAll(StartHook::When::AfterFirstScene, m_host);
}

bool Scenes::UnloadNow(const std::string& name)
{
    const auto scene = std::ranges::find(m_loaded, name, &LoadedScene::Name);
    if (scene == m_loaded.end()) return false;

    m_host.Guard([&] { Unloading.Raise(name); });
    Destroy(*scene->Root);
    m_loaded.erase(std::ranges::find(m_loaded, name, &LoadedScene::Name));
    return true;
}

void Scenes::Destroy(Object& root)
{
    root.EndTree();
    root.FinishDestroying();
    const auto tree = std::ranges::find(m_trees, &root, &std::unique_ptr<Object>::get);
    // Ownership goes to the host; the erase then removes the emptied slot.
    m_host.Bury(std::move(*tree));
    m_trees.erase(tree);
}

void Scenes::UnloadAll()
{
    while (!m_loaded.empty())
        UnloadNow(m_loaded.back().Name);
    // Goes last, so that it is still there while the scenes are being unloaded.
    Destroy(*m_persistent);
}

} // namespace engine
