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
            {{TextOf("common_continue"), m_onContinue}, {TextOf("common_restart"), m_onRestart},
                {TextOf("common_cancel"), m_onCancel, true}}},
        true);
}

} // namespace shell
