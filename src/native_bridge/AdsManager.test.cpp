#include "native_bridge/AdsManager.h"

#include "engine/EnumNames.h"
#include "engine/Screen.h"
#include "platform/phone/Modules.h"
#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

namespace
{

using AdsCalls = std::vector<std::string>;

/// Switches all kinds on as soon as that is allowed.
struct AllAds final : AdsManager
{
    void OnNativeModuleInitialized() override
    {
        SetBannerEnable(true);
        SetInterstitialEnable(true);
        SetRewardedEnable(true);
        SetCrossPromoEnable(true);
    }
    void OnBannerShowHideCall(bool isShown) override { BannerCalls += isShown ? '+' : '-'; }

    std::string BannerCalls;
};

struct AdsTest : platform::PhoneRun
{
    AdsTest() : PhoneRun({.HasAds = true})
    {
        const auto note = [this](std::string_view kind) {
            return [this, kind](AdState state)
            { Heard += fmt::format("{}:{} ", kind, engine::NameOf(state)); };
        };
        Interstitial = Ads.InterstitialStateChanged().Subscribe(note("inter"));
        Rewarded = Ads.RewardedStateChanged().Subscribe(note("video"));
    }

    void Start()
    {
        Ads.Initialize();
        Host.Frames();
        REQUIRE(Ads.IsInitialized());
        TakeCalls();
    }
    AdsManager::StateHandler Note(char name)
    {
        return [this, name](AdState state) { Heard += fmt::format("{}:{} ", name, engine::NameOf(state)); };
    }
    std::string Receive(const std::string& message, std::string_view state)
    {
        Phone->Send(message, fmt::format(R"({{"state":"{}"}})", state));
        Host.Frames();
        return std::exchange(Heard, {});
    }

    AllAds Ads;
    std::string Heard;
    engine::Subscription Interstitial, Rewarded;
};

constexpr const char* InterMessage = "VAInterstitialStateChanged";
constexpr const char* VideoMessage = "VARewardedStateChanged";

} // namespace

TEST_CASE("AdsManager: kinds are switched once the module is ready, and only on a change")
{
    AdsTest test;
    CHECK_THROWS_WITH(test.Ads.SetBannerEnable(true), "Ads not initialized");
    test.Ads.Initialize();
    test.TakeCalls();
    test.Host.Frames();
    CHECK(test.TakeCalls() == AdsCalls{"VASdkInitialized ", "AdsPlugin.EnableBanner()",
                                  "AdsPlugin.EnableInterstitial()", "AdsPlugin.EnableRewarded()",
                                  "CrossPromoPlugin.CrossPromoInit()"});
    test.Ads.SetBannerEnable(true);
    test.Ads.SetInterstitialEnable(false);
    test.Ads.SetInterstitialEnable(false);
    test.Ads.SetCrossPromoEnable(false);
    CHECK_FALSE(test.Ads.ShowCrossPromo());
    CHECK_FALSE(test.Ads.IsInterstitialReady("game_start"));
    test.Ads.SetCrossPromoEnable(true);
    CHECK(test.TakeCalls() == AdsCalls{"AdsPlugin.DisableInterstitial()"});
}

TEST_CASE("AdsManager: of the banners asked for early the last one is shown")
{
    for (const bool isHidden : {false, true})
    {
        CAPTURE(isHidden);
        AdsTest test;
        test.Ads.ShowBanner(VellBannerPosition::bottom, "first");
        test.Ads.ShowBanner(VellBannerPosition::top, "second");
        if (isHidden) test.Ads.HideBanner();
        test.Ads.Initialize();
        test.Host.Frames();
        const auto calls = test.TakeCalls();
        CHECK(std::ranges::count(calls, "AdsPlugin.ShowBanner(second, TOP, 0)") == !isHidden);
        CHECK(std::ranges::count(calls, "AdsPlugin.ShowBanner(first, BOTTOM, 0)") == 0);
    }
}

TEST_CASE("AdsManager: a banner is as high as the phone says, and clear of the lower edge")
{
    AdsTest test;
    auto device = engine::Device::Phone();
    device.Size = {1080, 1920};
    test.Host.Running.State<engine::Screen>().SetModel(device);
    test.Ads.SetBannerNormalizedRect({0, 0.9f, 1, 0.1f});
    test.Ads.SetBannerNormalizedRect({0, 0.9f, 1, 2.5f / 1920});
    CHECK(test.Ads.GetBannerHeight() == 2); // halves go to the even neighbour
    test.Ads.Initialize();
    test.Host.Frames();
    auto calls = test.TakeCalls();
    std::erase_if(calls, [](const std::string& call) { return !call.starts_with("AdsPlugin.Get"); });
    CHECK(calls == AdsCalls{"AdsPlugin.GetBannerHeight(192) = 144", "AdsPlugin.GetBannerHeight(2) = 2"});

    test.Ads.SetSafeAreaBannerEnabled(true);
    test.Ads.ShowBanner(VellBannerPosition::bottom, "bottom");
    test.Ads.ShowBanner(VellBannerPosition::top, "top");
    calls = test.TakeCalls();
    std::erase_if(calls, [](const std::string& call) { return !call.starts_with("AdsPlugin.Show"); });
    CHECK(calls == AdsCalls{"AdsPlugin.ShowBanner(bottom, BOTTOM, 46)", "AdsPlugin.ShowBanner(top, TOP, 0)"});
}

TEST_CASE("AdsManager: a module that fails has none ready, and whoever asked goes on")
{
    AdsTest test;
    test.Start();
    const platform::PhoneClass::Method fail = [](const platform::JavaArguments&) -> platform::JavaValue
    { throw platform::JavaException("broken"); };
    test.Phone->AddMethods("com.vellmont.ads.engine.AdsPlugin",
        {{"IsInterstitialReady", fail}, {"ShowInterstitial", fail}, {"IsRewardedCached", fail}});
    CHECK_FALSE(test.Ads.IsInterstitialReady("game_start"));
    CHECK_FALSE(test.Ads.IsRewardedReady("undo"));
    for (const char asking : {'a', 'b'}) // the first one doesn't stand in the way of the second
        test.Ads.ShowInterstitial("game_start", test.Note(asking));
    CHECK(test.Heard == "a:noads b:noads ");
    CHECK(test.Host.TakeErrors().size() == 4);
}

TEST_CASE("AdsManager: the room that something on the screen leaves for a banner")
{
    struct Case
    {
        engine::Rect Shares; ///< of the screen, from its upper left corner
        engine::Rect Room;
    };
    const Case cases[] = {
        {{0.1f, 0.2f, 0.3f, 0.1f}, {0.1f, 0.2f, 1, 0.1f}},
        {{0.6f, 0.2f, 0.3f, 0.1f}, {0, 0.2f, 1, 0.1f}},
        {{0, 0.9f, 0.8f, 0.1f}, {0, 0.9f, 0.8f, 0.1f}},
    };
    AdsTest test;
    const engine::Vector2 screen = engine::Host::Current().State<engine::Screen>().WorldSize();
    for (const auto& [shares, room] : cases)
    {
        engine::Object& object = test.Host.Make();
        object.Place().SetSize({shares.Width * screen.X, shares.Height * screen.Y});
        object.Place().SetPosition(
            engine::Vector2{(shares.Centre().X - 0.5f) * screen.X, (0.5f - shares.Centre().Y) * screen.Y});
        const engine::Rect found = AdsManager::GetNativeAdPos(object.Place());
        CHECK(found.X == doctest::Approx(room.X));
        CHECK(found.Y == doctest::Approx(room.Y));
        CHECK(found.Width == doctest::Approx(room.Width));
        CHECK(found.Height == doctest::Approx(room.Height));
    }
}

TEST_CASE("AdsManager: who shows an interstitial hears of it to the end")
{
    AdsTest test;
    test.Ads.ShowInterstitial("game_start", test.Note('a'));
    CHECK(std::exchange(test.Heard, {}) == "a:noads ");
    test.Start();
    test.Ads.ShowInterstitial("game_start", test.Note('a'));
    test.Ads.ShowInterstitial("game_start", test.Note('b'));
    CHECK(std::exchange(test.Heard, {}) == "inter:showing a:showing b:noads ");
    test.Host.Run(2);
    CHECK(std::exchange(test.Heard, {}) == "inter:shown a:shown inter:closed a:closed ");
    CHECK(test.Receive(InterMessage, "clicked") == "inter:clicked ");
    CHECK(test.Receive(InterMessage, "Clicked").empty());
}

TEST_CASE("AdsManager: an interstitial that fails is over, too")
{
    AdsTest test;
    test.Phone->Replace(InterMessage, R"({"state":"noads"})");
    test.Start();
    test.Ads.ShowInterstitial("game_start", test.Note('a'));
    test.Host.Run(2);
    CHECK(std::exchange(test.Heard, {}) == "inter:showing a:showing inter:noads a:noads inter:noads ");
    CHECK(test.Ads.ShowRewardedVideo("game_undo"));
    test.Host.Run(6);
    CHECK(test.Heard == "video:showing video:shown video:completed video:closed ");
}

TEST_CASE("AdsManager: an end that the phone never tells comes after 3 seconds in front")
{
    for (const std::optional<std::string>& told : {std::optional<std::string>(), {R"({"state":"shown"})"}})
    {
        CAPTURE(told.value_or("nothing"));
        AdsTest test;
        test.Phone->Replace(InterMessage, told);
        test.Phone->Replace(VideoMessage, told);
        test.Start();
        const auto showAndWait = [&](double seconds)
        {
            CHECK(test.Ads.ShowInterstitial("game_start"));
            test.Host.Run(seconds);
        };
        showAndWait(1 + 2.9); // it takes a second
        CHECK(test.Heard.find("closed") == test.Heard.npos);
        test.Host.Run(0.2);
        CHECK(test.Heard.ends_with("inter:closed "));

        // Time that the player is away doesn't count, even if nobody has heard of their leaving.
        showAndWait(1.5);
        test.Host.Time.Advance(1000);
        test.Host.Run(2);
        CHECK_FALSE(test.Heard.ends_with("closed "));
        test.Host.Run(1);
        CHECK(test.Heard.ends_with("inter:closed "));

        CHECK(test.Ads.ShowRewardedVideo("game_undo"));
        test.Host.Run(5 + 2.9);
        CHECK_FALSE(test.Heard.ends_with("closed "));
        test.Host.Run(0.2);
        CHECK(test.Heard.ends_with("video:closed "));
    }
}

TEST_CASE("AdsManager: what the phone shows for other games ends, too")
{
    AdsTest test;
    test.Start();
    test.Phone->AddMethods(
        "com.vellmont.crosspromo.engine.CrossPromoPlugin", {{"CrossPromoShow", platform::Always(true)}});
    std::vector<CrossPromoState> states;
    const auto changed =
        test.Ads.CrossPromoStateChanged().Subscribe([&](CrossPromoState state) { states.push_back(state); });
    CHECK(test.Ads.ShowCrossPromo());
    test.Receive("VCrossPromoCallbackChanged", "shown");
    test.Host.Run(3.1);
    CHECK(states == std::vector{CrossPromoState::showing, CrossPromoState::shown, CrossPromoState::closed});
}

TEST_CASE("AdsManager: a subclass hears of the banner, and callers which kinds the phone offers at all")
{
    AdsTest test;
    test.Start();
    test.Ads.ShowBanner(VellBannerPosition::top, "top");
    test.Ads.HideBanner();
    CHECK(test.Ads.BannerCalls == "+-");

    int changes = 0;
    const auto changed = test.Ads.NativeStatusChanged().Subscribe([&](const auto&) { ++changes; });
    for (int times = 0; times < 2; ++times)
    {
        test.Phone->Send("VAAdsStatusChanged",
            R"({"banner_enabled":true,"interstitial_enabled":true,"rewarded_enabled":false})");
        test.Host.Frames();
    }
    CHECK(changes == 1);
    CHECK(test.Ads.NativeStatus() == NativeAdsStatus{.rewarded_enabled = false});
}

TEST_CASE("AdsManager: a rewarded video reaches a waiting handler, too")
{
    AdsTest test;
    test.Phone->Replace(InterMessage, {});
    test.Start();
    test.Ads.ShowInterstitial("game_start", test.Note('a'));
    test.Heard.clear();
    CHECK(test.Receive(VideoMessage, "completed") == "video:completed a:completed ");
    CHECK(test.Receive(VideoMessage, "closed") == "video:closed a:closed ");
    CHECK(test.Receive(InterMessage, "closed") == "inter:closed ");
}

} // namespace native_bridge
