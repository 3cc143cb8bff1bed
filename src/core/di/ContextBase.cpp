#include "core/di/ContextBase.h"

#include "core/di/ContextExceptions.h"
#include "core/extensions/ListExt.h"
#include "engine/Host.h"

#include <algorithm>
#include <utility>

namespace core
{

namespace
{

template <class T>
const T* FindBound(const std::vector<std::pair<TypeId, T>>& entries, TypeId type)
{
    const auto entry = std::ranges::find(entries, type, &std::pair<TypeId, T>::first);
    return entry == entries.end() ? nullptr : &entry->second;
}

/// One that can't start holds up nobody.
void StartGuarded(IVInitialize& object)
{
    try
    {
        object.Initialize();
    }
    catch (...)
    {
        engine::LogCurrentException(TypeId(typeid(object)).Name() + " could not start");
        object.GiveUp();
    }
}

} // namespace

void ContextBase::BindObject(TypeId type, BoundObject object)
{
    if (m_isUnloaded) return;

    Add(type, object);
    m_typeBound.Raise(type);
    Adopt(object);
}

void ContextBase::BindFactory(TypeId type, Factory factory)
{
    if (FindBound(m_objects, type) || FindBound(m_factories, type)) throw VMultipleInstanceException(type);

    m_factories.emplace_back(type, std::move(factory));
    m_typeBound.Raise(type);
}

void ContextBase::Add(TypeId type, BoundObject object)
{
    if (FindBound(m_objects, type)) throw VMultipleInstanceException(type);
    m_objects.emplace_back(type, object);
}

void ContextBase::Adopt(const BoundObject& object)
{
    if (object.Unload) AddOnce(m_unloads, object.Unload);
    if (object.Initialize && AddOnce(m_initializes, object.Initialize) && m_isInitialized)
        Start(*object.Initialize);
}

BoundObject ContextBase::GetInstanceOfType(TypeId type)
{
    if (m_isUnloaded) return {};
    if (const BoundObject* bound = FindBound(m_objects, type)) return *bound;

    const Factory* factory = FindBound(m_factories, type);
    if (!factory) return {};

    const BoundObject made = Factory(*factory)(); // a copy, since it may bind more factories
    if (!made) return {};

    Add(type, made);
    Adopt(made);
    return made;
}

std::vector<BoundObject> ContextBase::GetAllOfType(TypeId type) const
{
    std::vector<BoundObject> all;
    if (m_isUnloaded) return all;
    for (const auto& [bound, object] : m_oneOfSeveral)
        if (bound == type) all.push_back(object);
    return all;
}

std::vector<TypeId> ContextBase::GetBoundTypes() const
{
    std::vector<TypeId> types;
    for (const auto& [type, object] : m_objects)
        types.push_back(type);
    for (const auto& [type, factory] : m_factories)
        types.push_back(type);
    return types;
}

void ContextBase::Initialize()
{
    if (m_isInitialized || m_isUnloaded) return;

    m_isInitialized = true; // what is bound meanwhile starts inside its binding
    const auto objects = m_initializes;
    for (IVInitialize* object : objects)
        Start(*object);
    m_initialized.Raise(*this);
}

void ContextBase::Start(IVInitialize& object)
{
    if (object.IsInitialized()) return m_objectInitialized.Raise(object);

    m_objectsInitialized.push_back(
        object.Initialized().Subscribe([this](IVInitialize& ready) { m_objectInitialized.Raise(ready); }));
    auto types = object.WaitsFor();
    std::ranges::reverse(types); // the last one is asked for first
    const auto start = std::make_shared<ContextCallback>(GlobalContext::Current(), std::move(types),
        WaitUntil::Initialized, [&object](const std::vector<BoundObject>&) { StartGuarded(object); });
    Keep(start);
    start->StartResolving();
}

void ContextBase::Unload()
{
    if (!m_isInitialized || m_isUnloaded) return;

    for (std::size_t i = 0; i < m_unloads.size(); ++i)
        if (!m_unloads[i]->IsUnloaded())
            engine::Host::Current().Guard([&] { m_unloads[i]->Unload(); }); // one that fails holds up nobody
    for (std::size_t i = 0; i < m_stoppables.size(); ++i)                   // stopping may add more
        m_stoppables[i]->Stop();
    m_factories.clear();
    m_isUnloaded = true;
}

std::shared_ptr<void> ContextBase::TakeOwned()
{
    return std::exchange(m_owned, std::make_shared<OwnedObjects>());
}

} // namespace core
