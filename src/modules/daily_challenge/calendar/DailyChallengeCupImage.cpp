#include "modules/daily_challenge/calendar/DailyChallengeCupImage.h"

#include "core/ApplicationUtils.h"
#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Tween.h"
#include "engine/Type.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"

namespace modules::daily_challenge
{

void DailyChallengeCupImage::OnCreated()
{
    m_subscriptions.Listen(Picture().Answered, [this](bool isThere) { OnAnswered(isThere); });
    m_subscriptions.Listen(Picture().LightRanInVain, [this] { ToastRequest.Raise(ToastType::error); });
}

void DailyChallengeCupImage::LoadCupSprite(engine::DateTime month)
{
    const bool isOnItsWay = m_isLoading || m_asking.IsRunning();
    if (month == m_month && (isOnItsWay || Picture().IsPictureShown())) return;

    ClearCupSprite();
    m_month = month;
    RequestSpriteResource();
}

void DailyChallengeCupImage::ClearCupSprite()
{
    m_month = {};
    m_isLoading = false;
    m_asking.Stop();
    m_news.clear();
    Picture().Clear();
}

/// On tablets the small one would be blurred.
awards::AwardResourceType DailyChallengeCupImage::ResourceType() const
{
    return core::ScreenUtils::IsTablet() ? awards::AwardResourceType::Fullscreen : m_resourceType;
}

void DailyChallengeCupImage::RequestSpriteResource()
{
    if (std::exchange(m_isLoading, true)) return;

    m_loadingSince = GetHost().GameTime().RealNow();
    CupImageStateChanged.Raise(false);
    const auto& cups = DailyChallengeContext::GetInstance<DailyChallengeController>()->Cups;
    Picture().Show([&](common::AwardImage::Answer answer)
        { cups.LoadCupSprite(m_month, ResourceType(), std::move(answer)); });
}

void DailyChallengeCupImage::OnAnswered(bool isThere)
{
    m_isLoading = false;
    if (!isThere)
    {
        if (!m_asking.IsRunning()) m_asking = StartRoutine(KeepAsking());
        return;
    }

    constexpr double TransitionDuration = 0.3;
    m_asking.Stop();
    m_news.End();
    CupImageStateChanged.Raise(true);
    if (GetHost().GameTime().RealNow() - m_loadingSince < TransitionDuration) return;

    auto* group = Picture().Image().Owner().Find<engine::CanvasGroup>();
    group->SetOpacity(0);
    engine::Tween::Fade(group, 1, TransitionDuration);
}

/// A newer list of months or a newer catalogue may know the picture, a better network may bring it.
engine::Routine DailyChallengeCupImage::KeepAsking()
{
    constexpr double ToastDelay = 0.6, FirstPause = 1, LongestPause = 30;
    auto& controller = *DailyChallengeContext::GetInstance<DailyChallengeController>();
    m_news.clear();
    m_news.Listen(controller.Resources.OnContentUpdated, [this] { RequestSpriteResource(); });
    m_news.Listen(controller.Cups.CatalogUpdated(),
        [this](bool isUpToDate)
        {
            if (isUpToDate) RequestSpriteResource();
        });

    co_await engine::RealSeconds(ToastDelay);
    const bool isOnline = core::ApplicationUtils::IsInternetConnection();
    ToastRequest.Raise(isOnline ? ToastType::error : ToastType::offline);
    for (double pause = FirstPause;; pause = std::min(2 * pause, LongestPause))
    {
        co_await engine::RealSeconds(pause);
        while (!core::ApplicationUtils::IsInternetConnection())
        {
            pause = FirstPause;
            co_await engine::RealSeconds(FirstPause);
        }
        if (!m_isLoading) controller.Cups.UpdateAwardsCatalog();
    }
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCupImage>;
