#include "engine/DeviceKind.h"
#include "platform/phone/AdPictures.h"
#include "platform/phone/Modules.h"

namespace platform
{

namespace
{

constexpr double AdSeconds = 1;

/// Shows a picture for a second.
PhoneClass::Method Show(ScriptedPhone& phone, const std::shared_ptr<AdPictures>& pictures,
    std::string_view picture, std::string message, std::vector<std::string_view> lastStates)
{
    return [&phone, pictures, picture, message = std::move(message), lastStates = std::move(lastStates)](
               const JavaArguments&)
    {
        pictures->ShowFor(AdSeconds, picture);
        phone.Answer(message, StateMessage("shown"));
        for (const std::string_view state : lastStates)
            phone.Answer(message, StateMessage(state), AdSeconds);
        return true;
    };
}

/// The usual height, or what room there is.
JavaValue GetBannerHeight(const JavaArguments& arguments)
{
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    const bool isTablet = engine::IsTablet(screen.Model());
    const auto height = std::int32_t(std::lround((isTablet ? 90 : 50) * screen.PixelsPerUnit()));
    return arguments.empty() ? height : std::min(height, arguments[0].To<std::int32_t>());
}

} // namespace

void AddAdsModules(ScriptedPhone& phone)
{
    const bool hasAds = phone.Chosen().HasAds;
    const auto pictures = std::make_shared<AdPictures>();
    const auto showBanner = [pictures](const JavaArguments& arguments)
    {
        pictures->ShowBanner(GetBannerHeight({}).To<std::int32_t>(), arguments.at(2).To<std::int32_t>());
        return JavaValue();
    };
    const auto hideBanner = [pictures](const JavaArguments&)
    {
        pictures->HideBanner();
        return JavaValue();
    };
    phone.AddMethods("com.vellmont.ads.engine.AdsPlugin",
        {
            {"AdsInit", phone.Answers("VASdkInitialized")},
            {"EnableBanner", Nothing},
            {"DisableBanner", Nothing},
            {"EnableInterstitial", Nothing},
            {"DisableInterstitial", Nothing},
            {"EnableRewarded", Nothing},
            {"DisableRewarded", Nothing},
            {"GetBannerHeight", hasAds ? GetBannerHeight : Always(0)},
            {"ShowBanner", hasAds ? PhoneClass::Method(showBanner) : Nothing},
            {"HideBanner", hideBanner},
            {"IsInterstitialReady", Always(hasAds)},
            {"ShowInterstitial",
                hasAds ? Show(phone, pictures, "full_ad", "VAInterstitialStateChanged", {"closed"})
                       : Always(false)},
            {"IsRewardedCached", Always(true)},
            {"ShowRewarded",
                Show(phone, pictures, "video", "VARewardedStateChanged", {"completed", "closed"})},
            {"SetLevelAttempt", Nothing},
            {"SetAppScreen", Nothing},
            {"GetLastAnrTimeInterval", Always(std::int64_t(-1))},
            {"GetLastCrashTimeInterval", Always(std::int64_t(-1))},
        });
    phone.AddMethods("com.vellmont.crosspromo.engine.CrossPromoPlugin",
        {{"CrossPromoInit", Nothing}, {"CrossPromoShow", Always(false)}});
}

} // namespace platform
