#include "core/di/ObjectContextBase.h"

#include "core/di/ContextExceptions.h"
#include "engine/Host.h"

namespace core
{

BoundObject ObjectContextBase::GetInstanceOfType(TypeId type)
{
    if (!IsInitialized()) throw VNotInitializedException(typeid(*this));
    return m_context.GetInstanceOfType(type);
}

void ObjectContextBase::InitializeContext()
{
    if (IsInitialized()) return;

    InitContainer();
    m_context.Initialize();
}

void ObjectContextBase::OnDestroyed()
{
    m_context.Unload();
    GlobalContext::Current().UnregisterContext(m_context);
    // Other objects of the scene may still call what is owned here in their own destroyed callbacks.
    GetHost().FreeLater(m_context.TakeOwned());
}

} // namespace core
