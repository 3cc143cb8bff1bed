#include "modules/daily_challenge/calendar/DailyChallengeTutorialWindow.h"

#include "engine/Type.h"

namespace modules::daily_challenge
{

void DailyChallengeTutorialWindow::OnSubscribe()
{
    SlidedPopUpVc::OnSubscribe();
    Manager().SetOnEscape(
        [this]
        {
            if (IsOnFirstPage())
                ClosePopUp();
            else
                MoveToPreviousSlide();
        });
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeTutorialWindow>;
