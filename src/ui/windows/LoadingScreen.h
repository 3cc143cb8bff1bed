#pragma once

#include "engine/canvas/Button.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace ui
{

/// Covers the screen while something is prepared. The player may go back; the action it is opened with runs
/// once when it closes.
class LoadingScreen final : public AbstractWindowViewController, public IOpen<Action>
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("BackButton", &LoadingScreen::m_backButton);
    }

    std::string ScreenId() const override { return "loading_screen"; }
    /// Whoever had opened it before, and still waits, is told that it is over for him.
    void Open(const Action& screenClosed) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_backClicked = {}; }
    void HideLogic(const Action& onComplete) override;
    void AfterHide() override;
    void OnUnload() override { TellClosed(); }

private:
    void OnBackButtonPressed() { Manager().Back(); }
    void TellClosed();

    engine::ObjectRef<engine::Button> m_backButton;
    Action m_screenClosed;
    engine::Subscription m_backClicked;
};

} // namespace ui
