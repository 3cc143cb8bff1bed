#include "shell/launch/DeeplinkManager.h"

#include "native_bridge/VellUtils.h"
#include "ui/SceneHelper.h"

namespace shell
{

using native_bridge::AdState;
using native_bridge::VellStaticUtils;
using ui::ProjectScenes;
using ui::SceneHelper;

std::vector<core::TypeId> DeeplinkManager::WaitsFor() const
{
    return core::TypesOf<native_bridge::IVellAppController>();
}

void DeeplinkManager::OnInitialize()
{
    m_subscriptions = {m_ads.InterstitialStateChanged().Subscribe(
                           [this](AdState state)
                           {
                               if (state == AdState::closed) SetDeepLink({});
                           }),
        m_app.EngineFocusChanged().Subscribe(
            [this](bool hasFocus)
            {
                const ProjectScenes scene = SceneHelper::Current().CurrentScene();
                const bool isPlaying = scene == ProjectScenes::Game || scene == ProjectScenes::Tutorial;
                if (hasFocus && !isPlaying) UpdateDeeplink();
            })};
    UpdateDeeplink();
    SetInitialized();
}

void DeeplinkManager::SetDeepLink(std::string link)
{
    m_deepLink = std::move(link);
    DeepLinkUpdated.Raise();
}

void DeeplinkManager::UpdateDeeplink()
{
    SetDeepLink(VellStaticUtils::GetDeeplink());
    VellStaticUtils::ResetDeeplink();
}

bool DeeplinkManager::IsFor(std::string_view target) const
{
    constexpr std::string_view Scheme = "rurorovavaravizuda://";
    return m_deepLink.starts_with(Scheme) && m_deepLink.substr(Scheme.size()).starts_with(target);
}

} // namespace shell
