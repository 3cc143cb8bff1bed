#pragma once

#include "engine/Subscriptions.h"
#include "table/tutorial/TutorialStepsController.h"
#include "table/tutorial/TutorialWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

/// Shows the steps of the tutorial. It sets no back action: it is the only window, and has to stay.
class TutorialWindowController final : public ui::AbstractWindowController<TutorialWindowView>
{
public:
    std::string ScreenId() const override { return "tutorial"; }
    TutorialWindowView& View() const { return GetViewAs(); }
    /// The board is there: from now on the window can be seen.
    void ShowSteps(TutorialStepsController& steps);

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_skipClicked = {}; }

private:
    void Skip();

    bool m_isInstalled = false;
    bool m_isGameFinished = false;
    int m_currentStepOrder = 0;
    engine::Subscriptions m_stepsSubscriptions;
    engine::Subscription m_skipClicked;
};

} // namespace table
