#include "modules/daily_challenge/calendar/DailyChallengeCelebration.h"

#include "engine/Sequence.h"
#include "engine/Type.h"
#include "modules/daily_challenge/calendar/DailyChallengeCupWindow.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

using engine::Tween;

void DailyChallengeCelebration::Start(DailyChallengeController& controller, ui::IWindowController& window,
    std::optional<engine::DateTime> wonDay, std::optional<engine::Rect> star, ui::Action onComplete)
{
    m_controller = &controller;
    m_window = &window;
    Stop();
    controller.DisableAutorotation();
    m_running = StartRoutine(UpdateDataAndShowAnimations(wonDay, star, std::move(onComplete)));
}

void DailyChallengeCelebration::Stop()
{
    m_running.Stop();
    if (m_controller) m_controller->EnableAutorotation();
    CompletedStarFlyAnimation();
    m_months->HideCupOf(-1);
}

engine::Routine DailyChallengeCelebration::UpdateDataAndShowAnimations(
    std::optional<engine::DateTime> wonDay, std::optional<engine::Rect> star, ui::Action onComplete)
{
    if (wonDay && star) co_await StarFlyAnimationRoutine(*wonDay, *star);
    co_await engine::NextFrame();

    const std::vector<int> months = m_controller->Calendar.TakeMonthsForAnimation();
    for (auto month = months.rbegin(); month != months.rend(); ++month)
    {
        m_window->Unsubscribe(); // after the cup before it
        co_await engine::Until([this] { return !m_months->IsJumpActive(); });
        m_months->MoveTo(*month, DailyChallengeAnalytics::CalendarMoving::show_calendar);
        co_await engine::Until([this] { return !m_months->IsJumpActive(); });
        co_await GetCupAnimationRoutine(*month, onComplete);
    }
    m_controller->EnableAutorotation();
    onComplete();
    if (m_controller->Windows.GetTop() == m_window) m_window->Subscribe();
}

engine::Routine DailyChallengeCelebration::StarFlyAnimationRoutine(engine::DateTime day, engine::Rect star)
{
    constexpr double GroundDuration = 0.4, FlightDuration = 0.8, SoundDelay = 0.6;
    m_isStarFlying = true;
    sound::PlaybackController::PlaySound("StarFlyAnimation", SoundDelay);
    if (m_controller->LevelPreviews)
        m_controller->LevelPreviews->GetWinScreenLevelPreview(day,
            [star = m_star](const engine::Sprite& picture)
            {
                if (star) star->SetSprite(picture);
            });
    m_star->Owner().SetActive(true);
    m_star->Place().SetSize(star.Size());
    m_star->Place().SetPosition(star.Centre());
    OpenGround(star);
    co_await engine::Seconds(GroundDuration);

    auto* month = m_months->CurrentMonth();
    if (auto* target = month ? month->DayAt(day) : nullptr)
    {
        SendStarTo(target->CoinInWorld());
        co_await engine::Seconds(FlightDuration);
    }
    CompletedStarFlyAnimation();
}

/// It opens from the star on, then it fades.
void DailyChallengeCelebration::OpenGround(const engine::Rect& star)
{
    constexpr double OpeningDuration = 0.4, HideDuration = 0.4;
    const auto setHole = [this, centre = star.Centre()](float radius)
    {
        for (const auto& part : m_groundParts)
            part->SetHole(centre, radius);
    };
    const float first = 0.45f * star.Height, last = 0.6f * Place().Size().Y;
    setHole(first);
    m_ground->Owner().SetActive(true);
    m_ground->SetOpacity(1);
    const engine::Sequence motion(*this);
    motion.Append(Tween::Value(first, last, OpeningDuration, std::function<void(float)>(setHole)));
    motion.Append(Tween::Fade(m_ground, 0, HideDuration));
    m_groundMotion = motion;
}

void DailyChallengeCelebration::SendStarTo(const engine::Rect& day)
{
    constexpr double RiseDuration = 0.2, FlightDuration = 0.6;
    const engine::Vector2 start = m_star->Place().Position().XY();
    const engine::Sequence motion(*this);
    motion.Append(
        Tween::MoveY(m_star, start.Y + m_star->Place().Size().Y / 2, RiseDuration, engine::Ease::OutCubic));
    motion.Append(Tween::Move(m_star, day.Centre(), FlightDuration, engine::Ease::InSine));
    motion.Join(Tween::Size(m_star, day.Size(), FlightDuration, engine::Ease::InSine));
    m_starMotion = motion;
}

void DailyChallengeCelebration::CompletedStarFlyAnimation()
{
    if (!std::exchange(m_isStarFlying, false)) return;

    m_groundMotion.Kill();
    m_starMotion.Kill();
    m_ground->Owner().SetActive(false);
    m_star->Owner().SetActive(false);
    m_controller->Calendar.ShowWonDay();
    m_months->Refresh(m_controller->Calendar.GetMonthsData());
}

engine::Routine DailyChallengeCelebration::GetCupAnimationRoutine(int month, ui::Action onComplete)
{
    constexpr double DayDuration = 0.8;
    const auto& months = m_controller->Calendar.GetMonthsData();
    if (std::size_t(month) >= months.size()) co_return; // the clock was set back
    const auto data = months[std::size_t(month)];       // midnight brings others
    if (!data.IsCompletedMonth || data.IsAwardReceived) co_return;

    CupAnimationBegan.Raise();
    sound::PlaybackController::PlaySound("CalendarMonthAnimation");
    for (std::size_t day = 0; day < data.Days.size(); ++day)
    {
        if (auto* view = m_months->MonthAt(month)) view->PulseDay(day, DayDuration);
        co_await engine::NextFrame();
    }
    co_await engine::Seconds(DayDuration);

    onComplete();
    OpenCupWindow(month);
    co_await engine::Until([this] { return !m_isCupWindowOpen; });
}

/// The cup is the player's before it is shown: whatever happens next, it stays.
void DailyChallengeCelebration::OpenCupWindow(int index)
{
    const auto* view = m_months->MonthAt(index);
    if (!view) return;

    const engine::DateTime month = view->Data().Month;
    m_controller->Data.UpdateAwardStateForMonth(month, true);
    DailyChallengeAnalytics::DailyChallengeCupGot(
        m_controller->Data.GetCompletedCupsCount(), month, m_controller->AppStateSender.UserLevel());
    m_isCupWindowOpen = true;
    m_controller->Windows.OpenWith<DailyChallengeCupWindow>(
        DailyChallengeCupWindowSettings{.Month = month,
            .Cup = view->CupInWorld(),
            .OnHideCup = [this, index] { m_months->HideCupOf(index); },
            .OnCloseWindow =
                [this]
            {
                m_isCupWindowOpen = false;
                m_months->HideCupOf(-1);
                m_months->Refresh(m_controller->Calendar.GetMonthsData());
            }},
        true);
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCelebration>;
