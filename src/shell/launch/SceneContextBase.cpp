#include "shell/launch/SceneContextBase.h"

#include "shell/launch/GameProjectContext.h"

namespace shell
{

void SceneContextBase::OnStarted()
{
    Launch& launch = Launch::Current();
    if (launch.IsAllObjectsInitialized()) return Begin();
    m_launched = launch.OnAllObjectsInitialized.Subscribe([this] { Begin(); });
}

void SceneContextBase::Begin()
{
    m_launched.End();
    if ((m_windows = Owner().FindBelow<ui::WindowsManager>()))
    {
        m_windows->Initialize(
            WindowSettings(), core::ProjectContext::GetInstance<core::ILocalizationListener>());
        InternalContext().Bind<ui::WindowsManager>(*m_windows);
    }
    OnLaunched();
}

} // namespace shell
