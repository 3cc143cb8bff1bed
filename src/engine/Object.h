#pragma once

#include "engine/ObjectRef.h"
#include "engine/Placement.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

class Component;
class Host;

enum class Keep
{
    WorldPlace,
    LocalPlace,
};

/// A node of a scene's tree. It owns its children and its components.
///
/// Destroying it empties every reference at once and ends its routines; the disabled and destroyed callbacks
/// follow when the frame ends, and only then is its memory freed. So any callback may destroy its own object.
class Object final : public Living
{
public:
    explicit Object(Host& host, std::string name);
    ~Object() override;

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    Host& GetHost() const { return m_host; }

    engine::Placement& Place() { return m_place; }
    const engine::Placement& Place() const { return m_place; }

    Object* Parent() const { return m_parent; }
    void SetParent(Object& parent, Keep keep = Keep::WorldPlace);
    /// The scene's own object, or the one that holds what survives scenes.
    Object& Root();
    bool IsBelow(const Object& other) const;

    const std::vector<std::unique_ptr<Object>>& Children() const { return m_children; }
    /// A copy, for walks whose steps may change the tree.
    std::vector<Object*> ChildList() const;
    Object& AddChild(std::string name);
    /// The nearest one below with this name, inactive ones too; with '/' a way down from there.
    Object* FindChild(std::string_view path) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsLastSibling();
    void SetAsFirstSibling() { SetSiblingIndex(0); }

    bool IsActiveSelf() const { return m_isActiveSelf; }
    /// With all its parents.
    bool IsActive() const { return m_isActive; }
    void SetActive(bool isActive);

    /// Makes a component; its created callback runs inside the call.
    template <std::derived_from<Component> T, class... Args>
    T& Add(Args&&... args)
    {
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T& added = *component;
        Attach(std::move(component));
        return added;
    }

    /// By class or interface, whether it is enabled or not; the first one in the order in which they were
    /// added.
    template <class T>
    T* Find() const
    {
        for (const auto& component : m_components)
            if (T* found = As<T>(*component)) return found;
        return nullptr;
    }
    /// On this object, then below it, depth first, on inactive objects too.
    template <class T>
    T* FindBelow() const
    {
        if (T* found = Find<T>()) return found;
        for (const auto& child : m_children)
            if (T* found = child->FindBelow<T>()) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> FindAllBelow() const
    {
        std::vector<T*> all;
        CollectBelow(all);
        return all;
    }
    /// On this object, then on its parents.
    template <class T>
    T* FindAbove() const
    {
        for (const Object* object = this; object; object = object->m_parent)
            if (T* found = object->Find<T>()) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> FindAll() const
    {
        std::vector<T*> all;
        CollectHere(all);
        return all;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_components; }

    /// At the end of the frame.
    void Destroy();
    /// The callbacks run inside the call; only the memory stays until the end of the frame.
    void DestroyNow();

    /// For what builds whole trees: components that are there before any created callback has run. `Wake`
    /// then runs the callbacks of the whole tree.
    Object& AddQuietChild(std::string name);
    void AttachQuietly(std::unique_ptr<Component> component);
    void Wake();

private:
    friend class Component;
    friend class Host;
    friend class engine::Placement;
    friend class Scenes;

    template <class T>
    static T* As(Component& component);
    template <class T>
    void CollectHere(std::vector<T*>& all) const;
    template <class T>
    void CollectBelow(std::vector<T*>& all) const;

    void Attach(std::unique_ptr<Component> component);
    Object& Adopt(std::unique_ptr<Object> child, int index);
    std::unique_ptr<Object> Release(Object& child);
    void UpdateActive();
    void PlacementChanged();
    void SizeChanged();
    void ChildrenChanged();
    template <class T, class Call>
    void TellComponents(Call call);
    void EndTree();
    void FinishDestroying();
    static void Finish(Component& component);

    Host& m_host;
    std::string m_name;
    Object* m_parent = nullptr;
    engine::Placement m_place{*this};
    std::vector<std::unique_ptr<Component>> m_components;
    std::vector<std::unique_ptr<Object>> m_children;
    bool m_isActiveSelf = true;
    bool m_isActive = false;
    bool m_isAwake = false;
};

} // namespace engine

#include "engine/Component.h"

namespace engine
{

template <class T>
T* Object::As(Component& component)
{
    if constexpr (std::is_same_v<T, Component>)
        return &component;
    else
        return component.IsAlive() ? dynamic_cast<T*>(&component) : nullptr;
}

template <class T>
void Object::CollectHere(std::vector<T*>& all) const
{
    for (const auto& component : m_components)
        if (T* found = As<T>(*component)) all.push_back(found);
}

template <class T>
void Object::CollectBelow(std::vector<T*>& all) const
{
    CollectHere(all);
    for (const auto& child : m_children)
        child->CollectBelow(all);
}

} // namespace engine
