#pragma once

#include "engine/Subscriptions.h"
#include "modules/common/AwardImage.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/DailyChallengeCupsProvider.h"

namespace modules::daily_challenge
{

/// A month's cup, on the award picture of its object. It keeps asking until the picture is there.
class DailyChallengeCupImage final : public engine::Component
{
public:
    static void Describe(auto& type) { type("ResourceType", &DailyChallengeCupImage::m_resourceType); }

    using ToastType = DailyChallengeAnalytics::ToastType;
    /// The player should know why there is no cup.
    engine::Event<DailyChallengeCupImage, ToastType> ToastRequest;
    /// True when the cup can be seen.
    engine::Event<DailyChallengeCupImage, bool> CupImageStateChanged;

    void LoadCupSprite(engine::DateTime month);
    void ClearCupSprite();
    void SetColor(engine::Colour colour) { Picture().Image().SetColour(colour); }

protected:
    void OnCreated() override;

private:
    common::AwardImage& Picture() const { return *Owner().Find<common::AwardImage>(); }
    awards::AwardResourceType ResourceType() const;
    void RequestSpriteResource();
    void OnAnswered(bool isThere);
    engine::Routine KeepAsking();

    awards::AwardResourceType m_resourceType = awards::AwardResourceType::Thumbnail;
    engine::DateTime m_month;
    bool m_isLoading = false;
    double m_loadingSince = 0;
    engine::RoutineHandle m_asking;
    engine::Subscriptions m_subscriptions;
    engine::Subscriptions m_news; ///< while there is no cup: what may bring it
};

} // namespace modules::daily_challenge
