#include "modules/daily_challenge/banner/DailyChallengeBannerController.h"

#include "core/ApplicationUtils.h"
#include "engine/canvas/Button.h"
#include "localization/LocalizationController.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeTexts.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

namespace
{

/// What was told of the banner last. It is told anew in each session, and when the month has come.
struct ToldBannerState
{
    int SessionId = -1;
    DailyChallengeAnalytics::LoadingState Loading = {};

    bool operator==(const ToldBannerState&) const = default;
};

std::string CurrentMonth()
{
    return ToDateStringBackend(Today());
}

} // namespace

void DailyChallengeBannerController::OnCreated()
{
    m_controller = DailyChallengeContext::GetInstance<DailyChallengeController>();
}

void DailyChallengeBannerController::Show()
{
    CheckBannerState();
    UpdateView();
    m_changes.clear();
    m_changes.Listen(m_controller->OnDateChanged,
        [this]
        {
            if (!m_waiting.empty()) m_controller->AppStateSender.CloseLoadingScreen();
            StopWaiting();
            UpdateView();
        });
    m_changes.Listen(m_controller->Data.ProgressChanged, [this](const auto&, auto) { UpdateView(); });
    if (auto* texts = localization::LocalizationControllerBase::Instance())
        m_changes.Listen(texts->OnLanguageChange, [this] { UpdateView(); });
}

void DailyChallengeBannerController::Hide()
{
    if (m_waiting.empty()) m_changes.clear();
}

void DailyChallengeBannerController::Subscribe()
{
    m_subscriptions.clear();
    m_subscriptions.Listen(Owner().Find<engine::Button>()->Clicked, [this] { BannerClick(); });
    m_subscriptions.Listen(m_controller->App.SessionStateChanged(),
        [this](native_bridge::VellSessionState state)
        {
            if (state == native_bridge::VellSessionState::started) CheckBannerState();
        });
}

void DailyChallengeBannerController::CheckBannerState()
{
    const ToldBannerState state{
        m_controller->AppStateSender.SessionNumber(), m_controller->LoadingStateOf(CurrentMonth())};
    if (std::exchange(GetHost().State<ToldBannerState>(), state) != state)
        DailyChallengeAnalytics::DailyChallengeBanner(state.Loading);
}

void DailyChallengeBannerController::UpdateView()
{
    const float progress = m_controller->Data.GetProgressForDay(Today());
    const bool isDone = IsComplete(progress);
    m_dateText->SetText(DayText(Today()));
    m_buttonText->SetKey(isDone         ? "dc_banner_completed"
                         : progress > 0 ? "dc_banner_continue"
                                        : "dc_banner_play");
    progress > 0 ? m_playExtension->Hide() : m_playExtension->Show();
    m_ring->SetProgress(std::min(progress, 0.95f));
    for (const auto& part : m_toPlay)
        part->SetActive(!isDone);
    for (const auto& part : m_done)
        part->SetActive(isDone);
}

void DailyChallengeBannerController::BannerClick()
{
    sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
    if (IsComplete(m_controller->Data.GetProgressForDay(Today())))
        m_controller->OpenCalendar(ShowCalendarPlacement::banner, true);
    else if (m_controller->IsMonthThere(CurrentMonth()))
        m_controller->RequestLevelStart(Today(), PlayClickSource::banner);
    else if (core::ApplicationUtils::IsInternetConnection())
        WaitForPackage();
    else
        TellError(PopupReason::no_internet);
}

void DailyChallengeBannerController::WaitForPackage()
{
    m_waiting = m_controller->Resources.WaitFor(
        CurrentMonth(),
        [this]
        {
            StopWaiting();
            m_controller->AppStateSender.CloseLoadingScreen();
            m_controller->RequestLevelStart(Today(), PlayClickSource::banner);
        },
        [this](PopupReason reason) { TellError(reason); });
    m_controller->AppStateSender.ShowLoadingScreen([this] { StopWaiting(); });
    m_controller->Resources.DownloadContent();
}

void DailyChallengeBannerController::TellError(PopupReason reason)
{
    if (!m_waiting.empty())
    {
        StopWaiting();
        m_controller->AppStateSender.CloseLoadingScreen();
    }
    m_controller->AppStateSender.RequestLevelStartError(reason, *Owner().FindAbove<ui::IWindowsManager>());
    DailyChallengeAnalytics::DailyChallengeNoContent(reason);
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeBannerController>;
