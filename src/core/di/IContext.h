#pragma once

#include "core/di/IStoppable.h"
#include "core/di/IVInitialize.h"
#include "core/di/IVUnload.h"

#include <functional>
#include <memory>
#include <vector>

namespace core
{

/// An object as the type under which it was asked for.
struct BoundObject
{
    void* Object = nullptr;
    /// Where it is one.
    IVInitialize* Initialize = nullptr;
    IVUnload* Unload = nullptr;

    template <class T>
    static BoundObject As(T& object)
    {
        if constexpr (std::is_polymorphic_v<T>)
            return {&object, dynamic_cast<IVInitialize*>(&object), dynamic_cast<IVUnload*>(&object)};
        else
            return {&object};
    }
    template <class T>
    T* Get() const
    {
        return static_cast<T*>(Object);
    }
    explicit operator bool() const { return Object; }
};

enum class WaitUntil
{
    Bound,
    Initialized, ///< where the object takes its time; else as soon as it is bound
};

/// Where objects are found by type.
class IContext
{
public:
    virtual ~IContext() = default;

    /// For each object that is or becomes ready.
    virtual engine::EventSource<IVInitialize&>& ObjectInitialized() = 0;
    /// Before the object is started; with a factory, before there is one.
    virtual engine::EventSource<TypeId>& TypeBound() = 0;
    virtual std::vector<TypeId> GetBoundTypes() const = 0;
    /// Makes the object when a factory is bound.
    virtual BoundObject GetInstanceOfType(TypeId type) = 0;
    /// What was bound as one of several, in that order.
    virtual std::vector<BoundObject> GetAllOfType(TypeId type) const = 0;
    /// Pending work that ends with this context at the latest.
    virtual void Keep(std::shared_ptr<IStoppable> work) = 0;

    template <class T>
    T* GetInstance()
    {
        return GetInstanceOfType(TypeId::Of<T>()).template Get<T>();
    }
    template <class T>
    std::vector<T*> GetAll() const
    {
        std::vector<T*> all;
        for (const BoundObject& object : GetAllOfType(TypeId::Of<T>()))
            all.push_back(object.template Get<T>());
        return all;
    }

    /// Calls once, as soon as all are there, which may be at once: `AddCallback<A, B>([](A& a, B& b) { ...
    /// })`. The wait is kept here; the answer need only be kept to stop it.
    template <class... T>
    std::shared_ptr<IStoppable> AddCallback(
        std::type_identity_t<std::function<void(T&...)>> callback, WaitUntil until = WaitUntil::Initialized);
};

} // namespace core

#include "core/di/ContextCallback.h"
