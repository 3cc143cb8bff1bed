#include "game/TableWithoutPictures.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "table/TableRun.h"
#include "table/window/AvatarsContainer.h"
#include "table/window/GameWindowController.h"
#include "table/window/HomesController.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace table
{

struct GameWindowTestPopup final : ui::AbstractWindowViewController
{
    std::string ScreenId() const override { return "popup"; }
};

} // namespace table

template struct engine::Registered<table::GameWindowTestPopup>;

namespace table
{

namespace
{

/// A game whose board nobody sees, with the buttons of the window.
struct GameWindowTest : TableRun
{
    struct Scene final : engine::Component
    {
    };
    struct WindowsOfTest final : game::IGameWindows
    {
        void OpenDoubleScore(const game::DoubleScoreWindowSettings&, std::function<void(bool)>) override {}
    };

    explicit GameWindowTest(engine::Device device = engine::Device::Phone(), nlohmann::json config = nullptr)
        : TableRun(std::move(device), std::move(config))
    {
        Player.Profile.RoundSettings.SetDefaultPoints();
        Player.Profile.RoundSettings.TargetPoints = 5;
        Player.Profile.RoundSettings.IsCubeActivated = true;
        Player.Profile.GameSettings.CountOpenIntro = 1;
        engine::DefineTemplate("popup", "<Object><Canvas/><GameWindowTestPopup/></Object>");
        const ui::DevicePrefabs popup{{}, {"popup"}, {}};
        Windows->AddUiSceneSettings(std::make_shared<ui::UiSceneSettings>(popup, popup));
        Player.Profile.GameSettings.AvatarId = 1;
        Player.Profile.RoundSettings.OpponentAvatarId = 2;
        AvatarsContainer::Load(Player.Profile);
        Window = &Windows->OpenWith<GameWindowController>(Settings);
        GameWindowView& view = Window->View();
        m_views.emplace(game::TableViews{m_table.Board, m_table.NoPossibleTurns, view.EndTurnButton(),
            view.UndoButton(), view.RollDicesButton(), view.CubeButton(), view.AutocompleteButton()});
        Game.emplace(game::GameServices{Player.Profile, Player.Params, m_hints, m_dices, m_vibration,
                         m_analytics, m_windows, m_rewards},
            Player.Run.Host.Make("Game").Add<Scene>(), game::GameModeType::Default, m_data, *m_views,
            game::CubeConfig());
        Window->ShowGame(*Game);
    }

    int BackCount = 0;
    GameWindowSettings Settings{.OnBack = [this] { ++BackCount; }, .OnSettings = [] {}};
    GameWindowController* Window;

private:
    game::TableWithoutPictures m_table;
    std::optional<game::TableViews> m_views;
    game::DefaultGameData m_data;
    game::IExplainingGameSituationsController m_hints;
    game::INewOnboardingRandomDicesGenerator m_dices;
    game::IVibrationController m_vibration;
    game::IGameAnalytics m_analytics;
    WindowsOfTest m_windows;
    game::IGameRewards m_rewards;

public:
    std::optional<game::Game> Game;
};

} // namespace

TEST_CASE("GameWindow: shows how the match stands")
{
    GameWindowTest test;
    const auto text = [&](std::string_view name) { return test.Find(name).Find<engine::Text>()->GetText(); };
    CHECK(text("user/PipsCount") == "167");
    CHECK(text("opponent/PointsCount") == "0");

    test.Game->Events().PipsLeftChanged.Raise({150, 160});
    CHECK(text("user/PipsCount") == "150");
    CHECK(text("opponent/PipsCount") == "160");
    test.Game->Events().PipsLeftChanged.Raise({1, 160});
    CHECK(text("user/PipsTitle") == "move");
    CHECK(text("opponent/PipsTitle") == "moves");

    const auto cubeScale = [&](std::string_view name) { return test.Find(name).Place().Scale().X; };
    auto& level = test.Player.Profile.LevelSettings;
    level.Cube = 16;
    level.CubeOwner = int(game::OwnerTypes::White);
    test.Run(1);
    CHECK(text("user/CubeText") == "\u00D716");
    CHECK(test.Find("user/Cube").Place().Size().X == 33);
    CHECK(cubeScale("user/Cube") == 1);
    CHECK(cubeScale("opponent/Cube") == 0);
    level.CubeOwner = -1;
    test.Run(1);
    CHECK(cubeScale("user/Cube") == 0);
}

TEST_CASE("GameWindow: a banner covers no button, however the device is held")
{
    for (const engine::Device& device : {engine::Device::Phone(), engine::Device::Tablet()})
        for (const bool isTurned : {false, true})
        {
            CAPTURE(device.Name);
            CAPTURE(isTurned);
            GameWindowTest test(device);
            if (isTurned) test.Turn();
            const auto& screen = test.Player.Run.Host.Running.State<engine::Screen>();
            const float height = device.Name == "phone" ? 50 : 90;
            test.Window->View().MakeRoomForBanner(int(height * screen.PixelsPerUnit()));
            test.Run(1);
            const engine::Placement& button = test.Window->View().EndTurnButton().Place();
            const float lowerEdge = (button.ToWorld() * button.OwnRect().Min()).Y;
            CHECK(lowerEdge >= height - screen.WorldSize().Y / 2);
        }
}

TEST_CASE("GameWindow: a game that is over can't be left any more")
{
    GameWindowTest test;
    test.Run(0.1);
    test.Windows->OnEscape()();
    CHECK(test.BackCount == 1);
    test.Find("BackButton").Find<engine::Button>()->Click();
    CHECK(test.BackCount == 2);
    test.Game->Events().Finish.GameFinished.Raise({});
    test.Windows->OnEscape()();
    CHECK(test.BackCount == 2);
}

TEST_CASE("GameWindow: a window over a running autocomplete holds the game")
{
    GameWindowTest test;
    engine::Time& time = test.Player.Run.Host.Running.GameTime();
    test.Run(0.1);
    test.Game->Events().Autocomplete.OnAutocompleteChanged.Raise(true);
    time.SetScale(3);
    test.Windows->Open<GameWindowTestPopup>(true);
    CHECK(time.Scale() == 0);
    test.Windows->Back();
    test.Run(0.1);
    CHECK(time.Scale() == 3);

    test.Game->Events().Finish.GameOver.Raise(); // the result comes over a table that goes on
    test.Windows->Open<GameWindowTestPopup>(true);
    CHECK(time.Scale() == 3);
}

TEST_CASE("GameWindow: a home opens with the last checker that comes home")
{
    GameWindowTest test;
    UiHomeLayout& home = test.Window->View().Board().UserHome();
    const auto& lock = *test.Find("userHome/Lock").Find<engine::CanvasGroup>();
    const auto counter = [&] { return test.Find("userHome/Counter").Find<engine::Text>()->GetText(); };
    int opened = 0;
    const auto onOpen = home.OnHomeOpen.Subscribe([&] { ++opened; });

    home.SetCheckersLeftToOpen(15, 15, false);
    CHECK_FALSE(lock.Owner().IsActive());
    home.SetCheckersLeftToOpen(14, 14, true);
    CHECK_FALSE(home.IsAnimating());
    home.SetCheckersLeftToOpen(13, 14, true); // one was hit
    CHECK(lock.Opacity() == 0);
    test.Run(0.5);
    CHECK(lock.Opacity() == 1);
    CHECK(counter() == "13/14");

    home.SetCheckersLeftToOpen(14, 14, true);
    test.Run(0.2);
    CHECK(counter() == "14/14");
    test.Run(0.7);
    CHECK(opened == 0);
    test.Run(0.1);
    CHECK(opened == 1);
    CHECK_FALSE(lock.Owner().IsActive());

    home.SetCheckersLeftToOpen(13, 14, false);
    home.SetCheckersLeftToOpen(14, 14, true);
    test.Run(0.3);
    home.SetCheckersLeftToOpen(13, 14, true); // taken back at once
    CHECK(lock.Opacity() == 1);
    test.Run(1);
    CHECK(opened == 1);
}

TEST_CASE("GameWindow: a hit closes the home of the side that was hit")
{
    GameWindowTest test;
    game::Board& board = test.Game->Board();
    const persistence::Array<std::int32_t> white(15, 3), black(15, 20);
    board.Init({white, black});
    CHECK_FALSE(board.Home(game::OwnerTypes::White).IsOpen()); // nobody counts
    const HomesController homes(board, test.Game->Events());
    CHECK(board.Home(game::OwnerTypes::White).IsOpen());
    CHECK(board.Home(game::OwnerTypes::Black).IsOpen());

    game::CheckerHolder &from = board.Station(20), &bar = board.Bar(game::OwnerTypes::Black);
    bar.AddChecker(from.RemoveChecker(), game::Motion::Instant, game::MoveSound::Silent);
    test.Game->Events().Board.CheckerMoved.Raise({game::OwnerTypes::White, from, bar, true, {1}});
    CHECK(board.Home(game::OwnerTypes::White).IsOpen());
    CHECK_FALSE(board.Home(game::OwnerTypes::Black).IsOpen());

    board.Init({white, black}); // a lesson begins
    CHECK(board.Home(game::OwnerTypes::Black).IsOpen());
    bar.AddChecker(from.RemoveChecker(), game::Motion::Instant, game::MoveSound::Silent);
    test.Game->Events().Tutorial.CheckerMoved.Raise(game::OwnerTypes::White, true);
    CHECK_FALSE(board.Home(game::OwnerTypes::Black).IsOpen());
}

} // namespace table
