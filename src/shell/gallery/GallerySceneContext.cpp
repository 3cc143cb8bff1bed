#include "shell/gallery/GallerySceneContext.h"

#include "engine/Type.h"
#include "modules/common/PagesPopup.h"
#include "shell/action_sheet/ActionSheetWindowController.h"
#include "shell/gallery/GalleryWindows.h"
#include "shell/menu/MenuSceneSettings.h"
#include "table/TableSceneSettings.h"
#include "ui/kit/KitSceneSettings.h"
#include "ui/me/MeWindowController.h"

namespace shell
{

ui::WindowsManager::Settings GallerySceneContext::WindowSettings() const
{
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"gallery/window", "GalleryWindow"}, {"gallery/sheet", "GallerySheet"},
            {"gallery/pages", "GalleryPages"}, {"gallery/texts", "GalleryTexts"},
            {"gallery/events", "GalleryEvents"}, {"gallery/event_widgets", "GalleryEventWidgets"}}};
    return {std::make_shared<ui::UiSceneSettingsLazy>(both, both), ui::KitSceneSettings(),
        ui::MeSceneSettings(), modules::common::PopupsSceneSettings(), ActionSheetSceneSettings(),
        MenuSceneSettings(), table::TableSceneSettings()};
}

void GallerySceneContext::OnLaunched()
{
    Windows().Open<GalleryWindow>();
}

} // namespace shell

template struct engine::Registered<shell::GallerySceneContext>;
