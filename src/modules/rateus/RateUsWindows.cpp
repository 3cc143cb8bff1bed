#include "modules/rateus/RateUsWindows.h"

#include "engine/Type.h"

namespace modules::rateus
{

void RateUsWindowController::OnSubscribe()
{
    RateWindowBase::OnSubscribe();
    const auto answer = [this](RateAction action)
    {
        Controller().SendAction(RateType::custom, Settings().Placement, action);
        Manager().Back();
    };
    m_clicked.Listen(m_yesButton->Clicked,
        [this, answer]
        {
            Controller().OpenAppInPlayStore();
            Controller().Logic.SetAsRated();
            answer(RateAction::yes);
        });
    m_clicked.Listen(m_noButton->Clicked, [answer] { answer(RateAction::no); });
}

void RateUsFilteredWindowController::OnSubscribe()
{
    RateWindowBase::OnSubscribe();
    const auto close = [this]
    {
        Controller().SendAction(RateType::filtred, Settings().Placement, RateAction::close);
        Manager().Back();
    };
    m_clicked.Listen(m_closeButton->Clicked, close);
    m_clicked.Listen(m_backdrop->Clicked,
        [close]
        {
            sound::PlaybackController::PlaySound(ClickSound);
            close();
        });
    m_clicked.Listen(m_fewStarsButton->Clicked, [this] { OnFewStars(); });
    m_clicked.Listen(m_fiveStarsButton->Clicked,
        [this]
        {
            Controller().SendAction(RateType::filtred, Settings().Placement, RateAction::stars5);
            Controller().Logic.SetAsRated();
            Controller().ShowNativeDialog();
            Manager().Back();
        });
}

void RateUsFilteredWindowController::OnFewStars()
{
    const RateUsWindowSettings settings = Settings(); // this window may be gone after it has closed
    settings.Controller->SendAction(RateType::filtred, settings.Placement, RateAction::stars1);
    Manager().Back();
    if (settings.NoButtonMode == RateUsNoButtonMode::OpenFeedbackPopup)
        settings.Controller->OpenFeedbackWindow();
    if (settings.NoButtonMode == RateUsNoButtonMode::OpenZendesk)
        settings.Controller->Zendesk().StartNewRequestWithAdditionalKeys(
            {{native_bridge::VellZendesk::RateUsFeedbackKey, "true"}});
}

} // namespace modules::rateus

template struct engine::Registered<modules::rateus::RateUsWindowController>;
template struct engine::Registered<modules::rateus::RateUsFilteredWindowController>;
