#pragma once

#include "engine/Math.h"
#include "modules/liveops/event/LiveOpsEventProgress.h"

namespace modules::liveops
{

using persistence::Member;

// Records that lie as JSON texts in the packages of an event. They name templates, which the program has
// itself.

/// "LiveOpsBannerData" in the banner's package, or among the resources of an event without one.
struct LiveOpsBannerData
{
    std::string BannerPhone;
    std::string BannerTablet;

    const std::string& GetBannerPath(bool isTablet) const { return isTablet ? BannerTablet : BannerPhone; }

    using Fields =
        std::tuple<Member<&LiveOpsBannerData::BannerPhone>, Member<&LiveOpsBannerData::BannerTablet>>;
};

/// The picture of an award, by its number in the event.
struct QualityAward
{
    int Quality = 0;
    std::string Sprite; ///< in the same package

    using Fields = std::tuple<Member<&QualityAward::Quality>, Member<&QualityAward::Sprite>>;
};

/// "LiveOpsBundleData" among an event's resources. Its two colours lie beside it, under their names.
struct LiveOpsBundleData
{
    /// Of windows that are their own view, one of which is the event's screen.
    std::vector<std::string> WindowsPhone;
    std::vector<std::string> WindowsTablet;
    std::vector<QualityAward> QualityAwards;
    engine::Colour EventTopColor;
    engine::Colour EventBottomColor;

    using Fields = std::tuple<Member<&LiveOpsBundleData::WindowsPhone>,
        Member<&LiveOpsBundleData::WindowsTablet>, Member<&LiveOpsBundleData::QualityAwards>>;
};

/// A page of a pop-up.
struct LiveOpsPopupPage
{
    std::string Picture; ///< in the same package
    std::string Text;    ///< its key
    std::string Template = "modules/picture_page";

    using Fields = std::tuple<Member<&LiveOpsPopupPage::Picture>, Member<&LiveOpsPopupPage::Text>,
        Member<&LiveOpsPopupPage::Template>>;
};

/// For each reward of this kind. A medal brings its own picture.
struct LiveOpsRewardPage
{
    LiveOpsRewardType RewardType = LiveOpsRewardType::Medal;
    std::string Picture;
    std::string Text;

    using Fields = std::tuple<Member<&LiveOpsRewardPage::RewardType>, Member<&LiveOpsRewardPage::Picture>,
        Member<&LiveOpsRewardPage::Text>>;
};

/// "LiveOpsPopups" among an event's resources. What isn't there isn't shown.
struct LiveOpsPopups
{
    std::vector<LiveOpsPopupPage> Tutorial;
    std::vector<LiveOpsRewardPage> Rewards;
    std::string EventIcon; ///< a picture that stands for the event when it is over

    using Fields = std::tuple<Member<&LiveOpsPopups::Tutorial>, Member<&LiveOpsPopups::Rewards>,
        Member<&LiveOpsPopups::EventIcon>>;
};

} // namespace modules::liveops
