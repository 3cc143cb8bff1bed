/*
 * Registers functions that put up pictures in place of advertisements and send the program the
 * state messages that go with them. One AdPictures is shared by the functions that show or hide
 * something, so that hiding finds the banner that was shown. HasAds is read once at registration,
 * whereas HasVideos is looked up at each call and can change while the program runs.
 */
#include "engine/DeviceKind.h"
#include "platform/Surroundings.h"
#include "platform/phone/AdPictures.h"
#include "platform/phone/Modules.h"

namespace platform
{

namespace
{

constexpr double AdSeconds = 1;
constexpr double VideoSeconds = 5;

PhoneClass::Method ShowInterstitial(ScriptedPhone& phone, const std::shared_ptr<AdPictures>& pictures)
{
    return [&phone, pictures](const JavaArguments&)
    {
        pictures->ShowFor(AdSeconds, "full_ad");
        phone.Answer("VAInterstitialStateChanged", StateMessage("shown"));
        // Sent after the time that the picture stays, so the program hears of the end when the
        // picture goes.
        phone.Answer("VAInterstitialStateChanged", StateMessage("closed"), AdSeconds);
        return true;
    };
}

PhoneClass::Method ShowVideo(ScriptedPhone& phone, const std::shared_ptr<AdPictures>& pictures)
{
    return [&phone, pictures](const JavaArguments&)
    {
        // A refusal sends no state message; the program has just the false to go by.
        if (!Surroundings::Current().HasVideos) return false;

        const auto tell = [&phone](std::string_view state)
        { phone.Answer("VARewardedStateChanged", StateMessage(state)); };
        tell("shown");
        pictures->ShowVideo(VideoSeconds,
            [tell](bool isWatched)
            {
                // A video closed by its cross gives shown, closed; one seen to its end gives
                // shown, completed, closed.
                if (isWatched) tell("completed");
                tell("closed");
            });
        return true;
    };
}

/// The usual height, or what room there is.
JavaValue GetBannerHeight(const JavaArguments& arguments)
{
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    const bool isTablet = engine::IsTablet(screen.Model());
    // 50 units on a phone at 2.5 pixels per unit make 125 pixels; if the caller has room for 100,
    // the answer is 100. Without arguments there is no limit.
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
        // The height is asked for without a limit, and the third argument is the inset from the
        // lower edge in pixels.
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
            {"ShowInterstitial", hasAds ? ShowInterstitial(phone, pictures) : Always(false)},
            {"IsRewardedCached", [](const JavaArguments&) { return Surroundings::Current().HasVideos; }},
            {"ShowRewarded", ShowVideo(phone, pictures)},
            {"SetLevelAttempt", Nothing},
            {"SetAppScreen", Nothing},
            {"GetLastAnrTimeInterval", Always(std::int64_t(-1))},
            {"GetLastCrashTimeInterval", Always(std::int64_t(-1))},
        });
    phone.AddMethods("com.vellmont.crosspromo.engine.CrossPromoPlugin",
        {{"CrossPromoInit", Nothing}, {"CrossPromoShow", Always(false)}});
}

} // namespace platform
