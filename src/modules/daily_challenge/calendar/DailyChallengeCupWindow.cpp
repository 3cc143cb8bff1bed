#include "modules/daily_challenge/calendar/DailyChallengeCupWindow.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "modules/awards/AwardTexts.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

using engine::Tween;

void DailyChallengeCupWindow::OnInit()
{
    m_toast.emplace(*m_toastView, DailyChallengeToast::ToastScreen::cup);
    m_toastRequest = m_cup->ToastRequest.Subscribe([this](auto reason) { m_toast->OnToastRequest(reason); });
}

void DailyChallengeCupWindow::PlayShow(ui::Action showLogic, ui::Action onComplete)
{
    constexpr double MovingDuration = 0.6, BackFadeDuration = 0.4, ElementsDelay = 0.4,
                     ElementsDuration = 0.6, ConfettiDuration = 3.5, ConfettiHideDuration = 1,
                     SoundDelay = 0.5; // it is heard when the cup arrives
    constexpr engine::Ease Smoothly = engine::Ease::InOutCubic;
    showLogic();
    ShowTexts();
    m_toast->OnShowScreen();
    m_cup->LoadCupSprite(m_settings.Month);
    m_cup->SetColor(m_lockedColour);
    sound::PlaybackController::PlaySound("CupScreenAnimation", SoundDelay);

    engine::Placement& cup = m_cup->Place();
    const engine::Vector2 place = cup.AnchoredPosition();
    cup.SetPosition(m_settings.Cup.Centre());
    cup.SetScale(m_settings.Cup.Width / (cup.Size().X * std::abs(cup.ToWorld().Stretch().X)));
    if (m_settings.OnHideCup) m_settings.OnHideCup();

    const engine::Sequence motion(*this);
    motion.Insert(0, Tween::MoveAnchored(m_cup, place, MovingDuration, Smoothly));
    motion.Insert(0, Tween::Scale(m_cup, 1, MovingDuration, Smoothly));
    motion.Insert(0,
        Tween::Value(m_lockedColour, m_unlockedColour, MovingDuration,
            std::function<void(engine::Colour)>([this](engine::Colour colour) { m_cup->SetColor(colour); }),
            Smoothly));
    const auto appear = [&](const auto& groups, double delay, double seconds)
    {
        for (const auto& group : groups)
        {
            group->SetOpacity(0);
            motion.Insert(delay, Tween::Fade(group, 1, seconds, Smoothly));
        }
    };
    appear(m_background, 0, BackFadeDuration);
    appear(m_elements, ElementsDelay, ElementsDuration);
    motion.OnComplete(std::move(onComplete));
    m_motion = motion;

    m_confetti->SetOpacity(1);
    m_confetti->Owner().SetActive(false);
    Tween::Delay(ElementsDelay, [this] { m_confetti->Owner().SetActive(true); }).TiedTo(*this);
    Tween::Fade(m_confetti, 0, ConfettiHideDuration).After(ElementsDelay + ConfettiDuration);
}

void DailyChallengeCupWindow::ShowTexts()
{
    const auto date = m_settings.Month.Calendar();
    const std::string key = fmt::format("month_{:02}_year_in_sentence", date.Month);
    m_title->SetText(localization::TextOf("dc_cup_title", awards::GetMonthLocalized(date.Month)));
    m_description->SetText(localization::TextOf("dc_complete_reward", localization::TextOf(key, date.Year)));
}

void DailyChallengeCupWindow::HideLogic(const ui::Action& onComplete)
{
    m_motion.Complete();
    m_toast->OnHideScreen();
    m_cup->ClearCupSprite();
    if (const auto onClose = std::exchange(m_settings.OnCloseWindow, nullptr)) onClose();
    AbstractWindowViewController::HideLogic(onComplete);
}

void DailyChallengeCupWindow::OnSubscribe()
{
    m_toast->Subscribe();
    m_collected = m_collectButton->Clicked.Subscribe([this] { Manager().Back(); });
}

void DailyChallengeCupWindow::OnUnsubscribe()
{
    m_toast->Unsubscribe();
    m_collected = {};
}

void DailyChallengeCupWindow::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindowViewController::ApplyLocalization(languageCode);
    ShowTexts();
    m_toast->ApplyLocalization();
}

void DailyChallengeCupWindow::OnOrientationChanged(ui::VellScreenOrientation orientation)
{
    AbstractWindowViewController::OnOrientationChanged(orientation);
    m_toastView->OnOrientationChanged();
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCupWindow>;
