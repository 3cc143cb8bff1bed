/*
 * Declares the window that asks about skipping, its view and its settings. Open stores the
 * settings, and the handlers set up in OnSubscribe read them when the player confirms.
 */
#pragma once

#include "table/window/PopupView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

struct SkipTutorialWindowSettings
{
    int StepOrder = 0;
};

class SkipTutorialWindowView final : public PopupView
{
};

/// Asks before the tutorial is left for good.
class SkipTutorialWindowController final : public ui::AbstractWindowController<SkipTutorialWindowView>,
                                           public ui::IOpen<SkipTutorialWindowSettings>
{
public:
    // Static, so a skip can be reported without an open window.
    static void SendSkip(int stepOrder);

    std::string ScreenId() const override { return "skip_tutorial_popup"; }
    // Copied, because the step is needed only later, when the player answers.
    void Open(const SkipTutorialWindowSettings& settings) override { m_settings = settings; }

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }

private:
    SkipTutorialWindowSettings m_settings;
};

} // namespace table
