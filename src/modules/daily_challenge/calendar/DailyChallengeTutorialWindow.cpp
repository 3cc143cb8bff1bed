#include "modules/daily_challenge/calendar/DailyChallengeTutorialWindow.h"

#include "engine/Type.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

void DailyChallengeTutorialWindow::OnSubscribe()
{
    SlidedPopUp::OnSubscribe();
    Manager().SetOnEscape(
        [this]
        {
            if (IsOnFirstPage())
                ClosePopUp();
            else
                MoveToPreviousSlide();
        });
}

void DailyChallengeTutorialWindow::PressButton()
{
    m_isButtonHeard = true;
    SlidedPopUp::PressButton();
    m_isButtonHeard = false;
}

/// Also for a page that a finger or the back key has turned.
void DailyChallengeTutorialWindow::RequestButtonSound()
{
    if (!m_isButtonHeard) sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeTutorialWindow>;
