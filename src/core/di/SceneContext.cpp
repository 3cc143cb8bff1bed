/*
 * Registers the scene's container globally first, then sets it up.
 */
#include "core/di/SceneContext.h"

#include "core/di/ProjectContext.h"

namespace core
{

void SceneContext::OnCreated()
{
    ProjectContext::RegisterContext(InternalContext());
    InitializeContext();
}

} // namespace core
