/*
 * Builds the kit's scene settings, with one and the same set of prefabs passed for both
 * constructor arguments.
 */
#include "ui/kit/KitSceneSettings.h"

namespace ui
{

std::shared_ptr<UiSceneSettingsBase> KitSceneSettings()
{
    const UiSceneSettingsLazy::DevicePrefabsLazy both{.Views = {{"kit/message_popup", "VellPopupView"}},
        .ViewControllers = {{"kit/loading_screen", "LoadingScreen"}}};
    return std::make_shared<UiSceneSettingsLazy>(both, both);
}

} // namespace ui
