#include "shell/action_sheet/ActionSheetWindowWrapper.h"

#include "localization/TextOf.h"

namespace shell
{

ActionSheetWindowController& ActionSheetWindowWrapper::OpenWindow(
    engine::Object* target, ui::IWindowsManager& windows) const
{
    using localization::TextOf;
    return windows.OpenWith<ActionSheetWindowController>(
        ActionSheetWindowSettings{m_screenId, target,
            {{.Title = TextOf("common_continue"), .OnClick = m_onContinue, .Name = "ContinueButton"},
                {.Title = TextOf("common_restart"), .OnClick = m_onRestart, .Name = "RestartButton"},
                {.Title = TextOf("common_cancel"),
                    .OnClick = m_onCancel,
                    .IsQuiet = true,
                    .Name = "CancelButton"}}},
        true);
}

} // namespace shell
