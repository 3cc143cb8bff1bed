#include "ads/GameAdsManager.h"
#include "ads/AdsPlacements.h"
#include "ads/InterstitialOverlay.h"
#include "platform/phone/Modules.h"
#include "profile/GameSettings.h"
#include "run/MenuRun.h"
#include "run/StoredGame.h"

namespace ads
{

namespace
{

struct AdsRun : run::MenuRun
{
    /// `prepare` is called before the first frame.
    explicit AdsRun(const std::function<void(HeadlessGame&)>& prepare = [](HeadlessGame&) {})
        : run::MenuRun({.ShowsAds = true}, [&] { prepare(*this); })
    {
    }

    /// What the advertisements were asked for since the last call.
    std::string TakeCalls()
    {
        constexpr std::string_view Module = "AdsPlugin.";
        std::string calls;
        const auto log = Log();
        for (const std::string& line : log | std::views::drop(std::exchange(m_known, log.size())))
            if (line.starts_with(Module) && !line.starts_with("AdsPlugin.Set"))
                calls += line.substr(Module.size(), line.find('(') - Module.size()) + ' ';
        return calls;
    }
    void Answer(std::string_view method, bool answer)
    {
        const auto module = platform::JavaBridge::FindClass("com.vellmont.ads.engine.AdsPlugin");
        dynamic_cast<platform::PhoneClass&>(*module).Add({{std::string(method), platform::Always(answer)}});
    }

private:
    std::size_t m_known = 0;
};

} // namespace

TEST_CASE("GameAdsManager: an advertisement opens over a calm screen, and the banner waits for its end")
{
    AdsRun game;
    game.TapAll({"NewGameButton"});
    game.TakeCalls();
    game.Tap("NewGameButton");
    game.Run(0.35);
    CHECK(game.TakeCalls() == "IsInterstitialReady HideBanner ");
    game.Run(1);
    CHECK(game.TopWindow() == "game_options_popup");
    game.Run(0.3);
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.TakeCalls() == "ShowInterstitial GetBannerHeight ");
    game.Run(0.6);
    CHECK(game.TakeCalls() == "ShowBanner ");
    CHECK_FALSE(game.Get<InterstitialOverlay>().IsShowing());
}

TEST_CASE("GameAdsManager: the game goes on when the advertisement is refused at the last moment")
{
    AdsRun game;
    game.Answer("ShowInterstitial", false);
    game.TapAll({"NewGameButton", "NewGameButton"});
    game.Run(1);
    CHECK(game.TopWindow() == "game_screen");
    CHECK_FALSE(game.Get<InterstitialOverlay>().IsShowing());
    game.TapAll({"SettingsButton"});
    CHECK(game.TopWindow() == "settings");
}

TEST_CASE(
    "GameAdsManager: a game that is left for long just before an advertisement leaves a screen that is seen")
{
    for (const double secondsBefore : {0.1, 0.35, 0.45, 1.0, 1.5})
    {
        CAPTURE(secondsBefore);
        AdsRun game;
        game.TapAll({"NewGameButton", "NewGameButton"});
        game.Run(3);
        REQUIRE(game.TopWindow() == "game_screen");
        int answers = 0;
        game.Get<GameAdsManager>().ShowInterstitialBefore(
            AdsPlacements::GameFinishInter, [&answers] { ++answers; });
        game.Run(secondsBefore);
        game.LeaveFor(901);
        game.Run(4);
        CHECK(answers == 1);
        CHECK_FALSE(game.Get<InterstitialOverlay>().IsShowing());
        game.TapAll({"SettingsButton"});
        CHECK(game.TopWindow() == "settings");
    }
}

TEST_CASE("GameAdsManager: nobody waits for the end of an advertisement that the phone never tells")
{
    for (const std::optional<std::string>& told : {std::optional<std::string>(), {R"({"state":"shown"})"}})
    {
        CAPTURE(told.value_or("nothing"));
        AdsRun game([&](run::HeadlessGame& phone) { phone.Native("VAInterstitialStateChanged", told); });
        game.TapAll({"NewGameButton", "NewGameButton"});
        game.Run(5);
        REQUIRE(game.TopWindow() == "game_screen");
        game.TapAll({"SettingsButton"});
        CHECK(game.TopWindow() == "settings");
    }
}

TEST_CASE("GameAdsManager: without advertisements all kinds are off")
{
    AdsRun game;
    game.TakeCalls();
    game.Profile().GameSettings.IsAdsEnabled = false;
    CHECK(game.TakeCalls() == "HideBanner DisableBanner DisableInterstitial DisableRewarded ");
    game.TapAll({"NewGameButton", "NewGameButton"});
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.TakeCalls() == "GetBannerHeight ");
}

TEST_CASE("GameAdsManager: a banner that the phone can't take away lies over no button")
{
    AdsRun game;
    run::StoredGame{"-1:14 1:1", "24:14 23:1", game::OwnerTypes::White, 6, 5}.Store();
    game.Run(0.5);
    game.Tap("ContinueButton");
    game.Run(5);
    const auto module = platform::JavaBridge::FindClass("com.vellmont.ads.engine.AdsPlugin");
    auto& methods = dynamic_cast<platform::PhoneClass&>(*module);
    platform::PhoneClass::Methods broken;
    for (const auto& [name, method] : methods.Offered())
        broken[name] = [](const platform::JavaArguments&) -> platform::JavaValue
        { throw platform::JavaException("broken"); };
    methods.Add(broken);
    game.Tap("Point1");
    game.Run(0.3);
    game.Tap("Home");
    game.Run(3);
    game.Tap("MainMenuButton");
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
}

} // namespace ads
