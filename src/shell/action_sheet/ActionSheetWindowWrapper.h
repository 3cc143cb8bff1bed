#pragma once

#include "shell/action_sheet/ActionSheetWindowController.h"

namespace shell
{

/// What a module asks when its level is begun already. The sheet stays: what is chosen decides what follows.
class ActionSheetWindowWrapper
{
public:
    ActionSheetWindowWrapper(
        std::string screenId, ui::Action onContinue, ui::Action onRestart, ui::Action onCancel)
        : m_screenId(std::move(screenId)), m_onContinue(std::move(onContinue)),
          m_onRestart(std::move(onRestart)), m_onCancel(std::move(onCancel))
    {
    }

    ActionSheetWindowController& OpenWindow(engine::Object* target, ui::IWindowsManager& windows) const;

private:
    std::string m_screenId;
    ui::Action m_onContinue;
    ui::Action m_onRestart;
    ui::Action m_onCancel;
};

} // namespace shell
