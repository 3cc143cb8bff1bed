#include "engine/Type.h"
#include "profile/GameSettings.h"
#include "profile/RoundSettings.h"
#include "profile/SmallSettings.h"
#include "table/TableRun.h"
#include "table/results/DoubleDiceStatistics.h"
#include "table/results/WinScreenWidgetsProvider.h"
#include "table/results/WinWindowController.h"
#include "table/window/AvatarsContainer.h"
#include "table/window/SplashWindowController.h"

namespace table
{

struct ListeningWidget final : ui::AbstractWidgetController
{
    engine::CanvasGroup& Group() const override { return *Owner().Find<engine::CanvasGroup>(); }
    engine::Object& ContentParent() const override { return Owner(); }
    void Subscribe() override { IsListening = true; }
    void Unsubscribe() override { IsListening = false; }
    void Show() override {}
    void Hide() override {}
    static void Describe(auto&) {}

    bool IsListening = false;
};

namespace
{

struct WinWindowTest : TableRun
{
    explicit WinWindowTest(engine::Device device = engine::Device::Phone()) : TableRun(std::move(device))
    {
        Player.Profile.GameSettings.AvatarId = 1;
        Player.Profile.RoundSettings.OpponentAvatarId = 2;
        AvatarsContainer::Load(Player.Profile);
    }

    bool IsSeen(std::string_view name) const { return Find(name).IsActive(); }
    std::string Text(std::string_view name) const { return Find(name).Find<engine::Text>()->GetText(); }
};

} // namespace

TEST_CASE("WinWindow: says who has won, and leads on")
{
    struct Case
    {
        std::string_view Name;
        std::optional<game::WinWindowSettings> Result;
        std::string Title;
        std::string
            Seen; ///< u: the user as winner, o: the opponent, s: scores, n: new game, m: menu, c: continue
    };
    const Case cases[] = {
        {"match won", {{true, true, 5, 3}}, "You win!", "usnm"},
        {"match lost", {{true, false, 3, 5}}, "You lose", "osnm"},
        {"level won", {{false, true, 0, 0}}, "Level won!", "uc"},
        {"level lost", {{false, false, 0, 0}}, "You lose", "onm"},
        {"tutorial", {}, "", "c"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        WinWindowTest test;
        if (c.Result)
            test.Windows->OpenWith<WinWindowController>(*c.Result);
        else
            test.Windows->Open<WinWindowController>();
        test.Run(0.1);
        std::string seen;
        const std::pair<char, std::string_view> parts[] = {{'u', "user/winner"}, {'o', "opponent/winner"},
            {'s', "user/Score"}, {'n', "NewGameButton"}, {'m', "MainMenuButton"}, {'c', "ContinueButton"}};
        for (const auto& [sign, name] : parts)
            if (test.IsSeen(name)) seen += sign;
        CHECK(seen == c.Seen);
        CHECK((test.IsSeen("Title") ? test.Text("Title") : "") == c.Title);
    }
}

TEST_CASE("WinWindow: counts the doublets of a match that is forgotten already")
{
    WinWindowTest test;
    profile::UserProfileManager& profile = test.Player.Profile;
    profile.RoundSettings.UserDoubleDiceCount = 4;
    profile.ControlledRandomSettings.OpponentDoubleDiceCount = 31;
    DoubleDiceStatistics::Take(profile);
    profile.ResetRoundProgress();
    test.Windows->OpenWith<WinWindowController>(
        game::WinWindowSettings{true, true, 5, 3, {"table/doublets_widget"}});
    CHECK(test.Text("LastMatchUser") == "4");
    CHECK(test.Text("AllTimeOpponent") == "31");
}

TEST_CASE("WinScreenWidgetsProvider: which widgets end a game")
{
    using game::GameModeType;
    struct Tournaments final : ITournamentsWrapper
    {
        explicit Tournaments(bool isOn) : IsOn(isOn) {}
        const bool IsOn;

        bool HasActiveAndVisibleTournament() const override { return IsOn; }
        std::string WinScreenWidget() const override { return "tournaments"; }
    };
    struct Case
    {
        GameModeType Mode;
        bool IsUserWon, HasTournament;
        std::vector<std::string> Widgets;
    };
    const std::string doublets = "table/doublets_widget";
    const Case cases[] = {
        {GameModeType::Default, false, true, {doublets, "tournaments"}},
        {GameModeType::Default, true, false, {doublets}},
        {GameModeType::DailyChallenge, true, true, {"tournaments"}},
        {GameModeType::DailyChallenge, false, true, {}},
        {GameModeType::LiveOps, false, true, {doublets}},
        {GameModeType::EventsCore, true, true, {doublets, "tournaments"}},
    };
    WinWindowTest test;
    for (const Case& c : cases)
    {
        CAPTURE(int(c.Mode));
        CAPTURE(c.IsUserWon);
        const Tournaments tournaments(c.HasTournament);
        const WinScreenWidgetsProvider provider(test.Player.Params, c.Mode, &tournaments);
        CHECK(provider.GetWidgets(c.IsUserWon) == c.Widgets);
    }
}

TEST_CASE("WinWindow: several widgets scroll below the title, and the players make room")
{
    const std::string widget = "table/doublets_widget";
    WinWindowTest test;
    test.Windows->OpenWith<WinWindowController>(
        game::WinWindowSettings{true, true, 5, 3, std::vector(8, widget)});
    test.Run(1);
    auto& scroll = *test.Find("Column").Find<engine::ScrollView>();
    REQUIRE(scroll.IsEnabled());
    CHECK(test.Find("Players").Place().Scale().Y == 1);
    scroll.SetNormalisedPosition(engine::Axis::Vertical, 0);
    CHECK(test.Find("Players").Place().Scale().Y == 0.65f);
    CHECK(test.Find("Rays").Find<engine::CanvasGroup>()->Opacity() == 0);

    const engine::Vector3 size = test.Find("user").Place().Scale();
    test.Windows->Open<SplashWindowController>();
    test.Run(1);
    test.Windows->Back();
    test.Run(1);
    CHECK(test.Find("user").Place().Scale() == size);

    test.Windows->CloseAll();
    test.Windows->OpenWith<WinWindowController>(game::WinWindowSettings{true, true, 5, 3, {widget}});
    test.Run(1);
    CHECK_FALSE(test.Find("Column").Find<engine::ScrollView>()->IsEnabled());
}

TEST_CASE("WinWindow: its widgets listen again when nothing covers it any more")
{
    WinWindowTest test;
    engine::DefineTemplate("listening_widget", "<Object><ListeningWidget/></Object>");
    test.Windows->OpenWith<WinWindowController>(
        game::WinWindowSettings{true, true, 5, 3, {"listening_widget"}});
    test.Run(1);
    const auto* widget = test.Windows->Owner().FindBelow<ListeningWidget>();
    CHECK(widget->IsListening);
    test.Windows->Open<SplashWindowController>(true);
    test.Run(1);
    CHECK_FALSE(widget->IsListening);
    test.Windows->Back();
    test.Run(1);
    CHECK(widget->IsListening);
}

} // namespace table

template struct engine::Registered<table::ListeningWidget>;
