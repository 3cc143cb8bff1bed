#include "table/tutorial/TutorialStepShowPopoverWithArrow.h"

#include "engine/Template.h"
#include "table/tutorial/FirstStepArrowAnimationView.h"

namespace table
{

engine::Routine TutorialStepShowPopoverWithArrow::Run()
{
    IBackgroundController& background = Table().Hints.BackgroundController;
    UiHomeIndicatorView& home = Table().UserHomeIndicator;
    const engine::ObjectRef<FirstStepArrowAnimationView> arrow(
        engine::MakeFromTemplate("table/first_step_arrow", Table().BoardView.Owner())
            .Find<FirstStepArrowAnimationView>());
    const engine::ObjectRef<engine::CanvasGroup> light(
        engine::MakeFromTemplate("table/home_board_light", home.HighlightPanelPlaceholder())
            .Find<engine::CanvasGroup>());

    co_await background.Show(Data().ElementsAboveBackground, BoardTouches::PassThrough);
    arrow->PlayAnimation();
    co_await engine::Seconds(FirstStepArrowAnimationView::HomeBoardHighlightTime);
    constexpr float HighlightDuration = 0.3f; // seconds
    engine::Tween::Fade(light, 1, HighlightDuration);
    engine::Tween::Fade(engine::ObjectRef<engine::CanvasGroup>(home.CanvasGroup()), 1, HighlightDuration);
    co_await ShowTextWithButton();

    background.Hide();
    engine::Tween::Fade(light, 0, FirstStepArrowAnimationView::HideAnimationDuration)
        .OnComplete([light] { light->Owner().Destroy(); });
    arrow->Hide();
}

} // namespace table
