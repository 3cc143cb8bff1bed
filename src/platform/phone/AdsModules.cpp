#include "engine/Screen.h"
#include "platform/phone/Modules.h"

namespace platform
{

namespace
{

constexpr double AdSeconds = 1;

/// Shows for a second what nobody has to see.
PhoneClass::Method Show(ScriptedPhone& phone, std::string message, std::vector<std::string_view> lastStates)
{
    return [&phone, message = std::move(message), lastStates = std::move(lastStates)](const JavaArguments&)
    {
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
    const bool isTablet = screen.Model().Name == "tablet";
    const auto height = std::int32_t(std::lround((isTablet ? 90 : 50) * screen.PixelsPerUnit()));
    return arguments.empty() ? height : std::min(height, arguments[0].To<std::int32_t>());
}

} // namespace

void AddAdsModules(ScriptedPhone& phone)
{
    const bool hasAds = phone.Chosen().HasAds;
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
            {"ShowBanner", Nothing},
            {"HideBanner", Nothing},
            {"IsInterstitialReady", Always(hasAds)},
            {"ShowInterstitial",
                hasAds ? Show(phone, "VAInterstitialStateChanged", {"closed"}) : Always(false)},
            {"IsRewardedCached", Always(true)},
            {"ShowRewarded", Show(phone, "VARewardedStateChanged", {"completed", "closed"})},
            {"SetLevelAttempt", Nothing},
            {"SetAppScreen", Nothing},
            {"GetLastAnrTimeInterval", Always(std::int64_t(-1))},
            {"GetLastCrashTimeInterval", Always(std::int64_t(-1))},
        });
    phone.AddMethods("com.vellmont.crosspromo.engine.CrossPromoPlugin",
        {{"CrossPromoInit", Nothing}, {"CrossPromoShow", Always(false)}});
}

} // namespace platform
