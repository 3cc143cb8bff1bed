/*
 * Prepares the windows of the pop-up's scene when it starts, and opens the pop-up in them.
 */
#include "modules/rewarded/RewardedSceneContext.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "modules/rewarded/RewardedPopup.h"

namespace modules::rewarded
{

void RewardedSceneContext::OnStarted()
{
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"modules/rewarded_popup", "RewardedPopup"}}};
    // Has to come before Open, since it hands over the entry that names the pop-up's controller.
    m_windows->Initialize({std::make_shared<ui::UiSceneSettingsLazy>(both, both)},
        &core::Need<RewardedManager>().Localization());
    m_windows->Open<RewardedPopup>(true);
}

} // namespace modules::rewarded

template struct engine::Registered<modules::rewarded::RewardedSceneContext>;
