#include "table/tutorial/TutorialStepShowPopoverWithArrow.h"

#include "engine/Template.h"

namespace table
{

engine::Routine TutorialStepShowPopoverWithArrow::Run()
{
    IBackgroundController& background = Table().Hints.BackgroundController;
    UiHomeIndicatorView& home = Table().UserHomeIndicator;
    m_arrow = engine::MakeFromTemplate("table/first_step_arrow", Table().BoardView.Owner())
                  .Find<FirstStepArrowAnimationView>();
    m_light = engine::MakeFromTemplate("table/home_board_light", home.HighlightPanelPlaceholder())
                  .Find<engine::CanvasGroup>();

    co_await background.Show(Data().ElementsAboveBackground, BoardTouches::PassThrough);
    m_arrow->PlayAnimation();
    co_await engine::Seconds(FirstStepArrowAnimationView::HomeBoardHighlightTime);
    constexpr float HighlightDuration = 0.3f; // seconds
    engine::Tween::Fade(m_light, 1, HighlightDuration);
    engine::Tween::Fade(engine::ObjectRef<engine::CanvasGroup>(home.CanvasGroup()), 1, HighlightDuration);
    co_await ShowTextWithButton();

    background.Hide();
    HideArrow();
}

void TutorialStepShowPopoverWithArrow::ClearTable()
{
    TutorialStepBase::ClearTable();
    Table().UserHomeIndicator.CanvasGroup().SetOpacity(1);
    if (m_arrow) HideArrow();
}

void TutorialStepShowPopoverWithArrow::HideArrow()
{
    engine::Tween::Fade(m_light, 0, FirstStepArrowAnimationView::HideAnimationDuration)
        .OnComplete([light = m_light] { light->Owner().Destroy(); });
    m_arrow->Hide();
}

} // namespace table
