#pragma once

#include "engine/Template.h"

#include <stdexcept>
#include <string>
#include <vector>

namespace core
{

namespace detail
{

/// What both pools have in common: the idle copies of one template, the next one last.
template <std::derived_from<engine::Component> T>
class IdleComponents
{
public:
    /// Without a parent, copies stand at the top of the template's scene.
    IdleComponents(T* objectTemplate, engine::Object* parent) : m_template(objectTemplate), m_parent(parent)
    {
        if (!m_template) throw std::invalid_argument("A pool needs a template");
    }

    T& Template() const { return *m_template; }
    engine::Object& Parent() const { return m_parent ? *m_parent : m_template->Owner().Root(); }

    void Add(T& object)
    {
        m_idle.push_back(&object);
        object.Owner().SetActive(false);
    }
    bool Contains(const T& object) const
    {
        return std::ranges::find(m_idle, &object, &engine::ObjectRef<T>::Get) != m_idle.end();
    }
    /// Null when none is left; what was destroyed meanwhile is forgotten.
    T* Take()
    {
        while (!m_idle.empty())
        {
            const auto object = m_idle.back();
            m_idle.pop_back();
            if (object) return object.Get();
        }
        return nullptr;
    }
    T& Copy(engine::Object& parent) const
    {
        return *engine::Copy(m_template->Owner(), parent).template Find<T>();
    }

private:
    engine::ObjectRef<T> m_template;
    engine::ObjectRef<engine::Object> m_parent;
    std::vector<engine::ObjectRef<T>> m_idle;
};

} // namespace detail

/// Copies of one template for repeated use; who takes one brings it back. Main thread only.
template <std::derived_from<engine::Component> T>
class ComponentPool
{
public:
    /// With `cacheInChildren` it begins with what the parent has already.
    ComponentPool(T* objectTemplate, engine::Object* parent, bool cacheInChildren = false)
        : m_idle(objectTemplate, parent)
    {
        if (!parent || !cacheInChildren) return;
        for (T* object : parent->FindAllBelow<T>() | std::views::reverse)
            m_idle.Add(*object);
    }

    T& GetObject(engine::Object& parent, const std::string& name = {}, bool isActivate = false)
    {
        T* object = m_idle.Take();
        if (object)
            object->Owner().SetParent(parent, engine::Keep::LocalPlace);
        else
            object = &m_idle.Copy(parent);
        if (!name.empty()) object->Owner().SetName(name);
        if (isActivate) object->Owner().SetActive(true);
        return *object;
    }
    T& GetObject(const std::string& name = {}, bool isActivate = false)
    {
        return GetObject(m_idle.Parent(), name, isActivate);
    }

    /// One that is gone or back already is ignored.
    void ReturnToPool(T* object)
    {
        if (object && object->IsAlive() && !m_idle.Contains(*object)) m_idle.Add(*object);
    }

private:
    detail::IdleComponents<T> m_idle;
};

/// The same, and it keeps a list of what is out.
template <std::derived_from<engine::Component> T>
class ComponentPoolExtended
{
public:
    /// With `dontDisable` those of the parent's that are switched on count as out.
    ComponentPoolExtended(T* objectTemplate, engine::Object* parent, bool cacheInChildren, bool dontDisable)
        : m_idle(objectTemplate, parent)
    {
        if (!parent || !cacheInChildren) return;
        for (T* object : parent->FindAllBelow<T>())
            if (dontDisable && object->Owner().IsActiveSelf())
                m_active.push_back(object);
            else
                m_idle.Add(*object);
    }

    /// In the order in which they were handed out.
    const std::vector<engine::ObjectRef<T>>& Active() const { return m_active; }
    T& ObjectTemplate() const { return m_idle.Template(); }

    /// The one at this place of the list as it is, else one more.
    T& GetObject(bool isActive, std::size_t index)
    {
        const bool isOut = index < m_active.size() && m_active[index];
        return isOut ? *m_active[index] : GetObject(std::string(), isActive);
    }
    T& GetObject(const std::string& name = {}, bool isActivate = false)
    {
        T* object = m_idle.Take();
        if (!object)
        {
            object = &m_idle.Copy(m_idle.Parent());
            if (!name.empty()) object->Owner().SetName(name);
        }
        if (isActivate) object->Owner().SetActive(true);
        m_active.push_back(object);
        return *object;
    }

    void ReturnToPool(T& object)
    {
        const auto isThis = [&](const auto& other) { return other.Get() == &object; };
        if (std::erase_if(m_active, isThis) > 0) m_idle.Add(object);
    }
    /// All but the first so many, the last one first.
    void ReturnToPool(std::size_t restCount)
    {
        while (m_active.size() > restCount)
        {
            const auto object = m_active.back();
            m_active.pop_back();
            if (object) m_idle.Add(*object);
        }
    }

private:
    detail::IdleComponents<T> m_idle;
    std::vector<engine::ObjectRef<T>> m_active;
};

} // namespace core
