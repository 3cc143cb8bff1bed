#include "engine/Template.h"
#include "engine/canvas/Canvas.h"
#include "engine/draw/SpriteLibrary.h"
#include "modules/tournaments/TournamentsController.h"
#include "modules/tournaments/screen/LeaderboardView.h"
#include "modules/tournaments/screen/TournamentsCalibrationScreen.h"
#include "modules/tournaments/screen/TournamentsEdmWindow.h"
#include "run/MenuRun.h"

namespace bindings
{

namespace
{

using namespace modules::tournaments;

/// Answers when the test says so.
struct LateAvatars final : IPlayerAvatarController
{
    std::string ViewTemplate() const override { return "tournaments/player_avatar"; }
    void LoadUserAvatar(
        const std::string& userName, bool, std::function<void(const Picture&)> onSuccess) override
    {
        Asked[userName] = std::move(onSuccess);
    }
    int GetUserStage(const std::string&, bool) const override { return 0; }
    void UnloadUnusedAvatars() override {}

    std::map<std::string, std::function<void(const Picture&)>> Asked;
};

struct ClaimedAwards final : modules::common::IPlayerAwards
{
    void ClaimAward(std::uint32_t award) override { Claimed.push_back(award); }
    void CacheAward(std::uint32_t) override {}
    void GetAwardSprite(std::uint32_t, std::function<void(const Picture&)> callback) override
    {
        Waiting.push_back(std::move(callback));
    }

    std::vector<std::function<void(const Picture&)>> Waiting;
    std::vector<std::uint32_t> Claimed;
};

engine::Vector2 EndsOf(const engine::Object& row, const char* name)
{
    const engine::Placement& place = row.FindChild(name)->Place();
    const float left = place.Position().X + place.OwnRect().X;
    return {left, left + place.Size().X};
}

} // namespace

TEST_CASE("Tournaments: what a game may add to them")
{
    run::MenuRun game;
    game.Run(1);
    LateAvatars avatars;
    engine::Object& root = game.Running().Scenes().Find()->AddChild("Extras");
    root.Add<engine::Canvas>().SetOrder(1000);
    root.Place().SetSize({343, 419});
    auto& orientation = root.Add<core::CoreDeviceOrientationManager>();
    const TournamentsServices& own = TournamentsController::Instance()->Services;
    ClaimedAwards awards;
    TournamentsServices services{own.AppStateSender, awards, own.Values, own.Requests, own.Resources, own.App,
        own.Groups, own.Config, own.ServerLink};
    services.Avatars = &avatars;
    services.Orientation = orientation;
    services.Settings.UseSpecialIconOnPlayers = true;
    services.Settings.ScreenSortingOrder = 77;
    CHECK(own.Values.GetValue("TournamentsBannerShown", false)); // the menu has just shown it
    const TournamentsController tournaments(services);

    auto& row =
        *engine::MakeFromTemplate("tournaments/player_row_phone", root).Find<LeaderboardPlayerEntryView>();
    row.Configure({.Name = "Ann", .Score = 1234}, TrophyType::None, true);
    row.Configure({.Name = "Bob", .Score = 1234}, TrophyType::None, true);
    const engine::Object& face = *row.Owner().FindChild("PlayerAvatar/Face");
    const auto picture = std::make_shared<const engine::Sprite>(engine::FindSprite("avatar_fox"));
    avatars.Asked["Ann"](picture);
    CHECK_FALSE(face.IsActive()); // the row is Bob's now
    avatars.Asked["Bob"](picture);
    CHECK(face.IsActive());
    CHECK(EndsOf(row.Owner(), "PlayerAvatar").Y <= EndsOf(row.Owner(), "UserName").X);
    CHECK(EndsOf(row.Owner(), "UserName").Y <= EndsOf(row.Owner(), "SpecialIcon").X);
    CHECK(EndsOf(row.Owner(), "SpecialIcon").Y < EndsOf(row.Owner(), "Score").Y);
    row.Owner().Destroy();

    auto& board = *engine::MakeFromTemplate("tournaments/leaderboard_phone", root).Find<LeaderboardView>();
    board.ShowLeaderboard(LeaderboardData::From({{.u = "Ann", .ts = 9}, {.u = "me", .p = true, .ts = 5}},
                              LeaderboardType::total_score),
        {}, {0, 0}, false);
    CHECK(orientation.IsOrientationLocked());
    game.Run(6);
    CHECK_FALSE(orientation.IsOrientationLocked());
    board.Owner().Destroy();

    engine::Object& window = engine::MakeFromTemplate("tournaments/edm_window", root);
    window.FindChild("AwardsInput")->Find<engine::TextField>()->SetText("7 x 99999999999 12");
    window.FindChild("AwardsButton")->Find<engine::Button>()->Click();
    game.Run(0.1);
    CHECK(awards.Claimed.empty());
    for (const auto& answer : awards.Waiting)
        answer(nullptr);
    game.Run(0.1);
    CHECK(awards.Claimed == std::vector<std::uint32_t>{7, 12});

    auto& screen =
        *engine::MakeFromTemplate("tournaments/calibration", root).Find<TournamentsCalibrationScreenView>();
    screen.Show(false, [] {});
    CHECK(screen.Owner().Find<engine::Canvas>()->Order() == 77);
    CHECK(game.TakeErrors().empty());
}

} // namespace bindings
