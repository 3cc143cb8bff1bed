/*
 * Registers its own container, fills and initializes it, and only then reports itself ready;
 * unloading comes before unregistering.
 */
#include "core/di/ScriptableContext.h"

#include "core/di/ProjectContext.h"

namespace core
{

void ScriptableContext::OnInitialize()
{
    ProjectContext::RegisterContext(m_context);
    InitContainer();
    m_context.Initialize();
    SetInitialized();
}

void ScriptableContext::Unload()
{
    m_context.Unload();
    GlobalContext::Current().UnregisterContext(m_context);
}

} // namespace core
