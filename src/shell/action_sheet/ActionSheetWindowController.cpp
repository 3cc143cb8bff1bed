#include "shell/action_sheet/ActionSheetWindowController.h"

#include "ui/windows/UiSceneSettings.h"

namespace shell
{

void ActionSheetWindowController::Open(const ActionSheetWindowSettings& settings)
{
    GetViewAs().SetTargetRect(settings.TargetRect);
    const bool isSame = !m_settings.ButtonsData.empty() && m_settings.ScreenId == settings.ScreenId &&
                        m_settings.TargetRect == settings.TargetRect;
    if (isSame) return;

    m_settings = settings;
    GetViewAs().CreateButtons(settings.ButtonsData);
}

void ActionSheetWindowController::OnSubscribe()
{
    m_clicked.Listen(GetViewAs().CancelButton().Clicked, [this] { Manager().Back(); });
    const auto& buttons = GetViewAs().Buttons();
    for (std::size_t i = 0; i < buttons.size(); ++i)
        if (const ui::Action& action = m_settings.ButtonsData[i].OnClick)
            m_clicked.Listen(buttons[i]->Button().Clicked, action);
}

std::shared_ptr<ui::UiSceneSettingsBase> ActionSheetSceneSettings()
{
    return std::make_shared<ui::UiSceneSettingsLazy>(
        ui::UiSceneSettingsLazy::DevicePrefabsLazy{
            .Views = {{"shell/action_sheet_phone", "ActionSheetWindowView"}}},
        ui::UiSceneSettingsLazy::DevicePrefabsLazy{
            .Views = {{"shell/action_sheet_tablet", "ActionSheetWindowView"}}});
}

} // namespace shell
