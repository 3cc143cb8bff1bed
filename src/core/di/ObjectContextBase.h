#pragma once

#include "core/di/ContextBase.h"
#include "engine/Component.h"

namespace core
{

/// An object of a scene that owns a container.
class ObjectContextBase : public engine::Component
{
public:
    bool IsInitialized() const { return m_context.IsInitialized(); }
    bool IsUnloaded() const { return m_context.IsUnloaded(); }

    /// An error before the container is initialised; lookups through `ProjectContext` work at any time.
    BoundObject GetInstanceOfType(TypeId type);
    template <class T>
    T* GetInstance()
    {
        return GetInstanceOfType(TypeId::Of<T>()).template Get<T>();
    }

protected:
    /// Binds what the container holds from the start. More may follow at any time.
    virtual void InitContainer() = 0;
    void OnDestroyed() override;

    ContextBase& InternalContext() { return m_context; }
    /// Binds, then starts what was bound; once.
    void InitializeContext();

private:
    ContextBase m_context;
};

} // namespace core
