#include "shell/gallery/GallerySceneContext.h"

#include "bindings/LiveModules.h"
#include "engine/Type.h"
#include "shell/action_sheet/ActionSheetWindowController.h"
#include "shell/gallery/GalleryWindows.h"
#include "shell/menu/MenuSceneSettings.h"
#include "table/TableSceneSettings.h"
#include "ui/me/MeWindowController.h"

namespace shell
{

ui::WindowsManager::Settings GallerySceneContext::WindowSettings() const
{
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"gallery/window", "GalleryWindow"}, {"gallery/sheet", "GallerySheet"},
            {"gallery/pages", "GalleryPages"}, {"gallery/texts", "GalleryTexts"},
            {"gallery/events", "GalleryEvents"}, {"gallery/event_widgets", "GalleryEventWidgets"}}};
    return bindings::WithSharedSettings({std::make_shared<ui::UiSceneSettingsLazy>(both, both),
        ui::MeSceneSettings(), ActionSheetSceneSettings(), MenuSceneSettings(), table::TableSceneSettings()});
}

void GallerySceneContext::OnLaunched()
{
    Windows().Open<GalleryWindow>();
}

} // namespace shell

template struct engine::Registered<shell::GallerySceneContext>;
