#include "game/BoardDataUtils.h"
#include "game/HeadlessMatch.h"
#include "profile/LevelSettings.h"
#include "profile/TutorialSettings.h"

namespace game
{

namespace
{

/// Checks every move against the rules, from outside.
class Referee
{
public:
    explicit Referee(Game& game)
        : m_game(game), m_moved(game.Events().Board.CheckerMoved.Subscribe(
                            [this](const CheckerMovedEventData& data) { Check(data); }))
    {
    }

private:
    void Check(const CheckerMovedEventData& data)
    {
        if (data.HasBeat) return;

        int pips = 0;
        for (const int dice : data.UsedDices)
            pips += dice;
        const int way = (data.To.Id() - data.From.Id()) * DirectionOf(data.OwnerType);
        const bool isHome = data.To.Location() == CheckerLocation::Home;
        REQUIRE((isHome ? way <= pips : way == pips));
        if (isHome) REQUIRE(m_game.Board().IsAllCheckersAtHome(data.OwnerType));
        REQUIRE(data.To.HasOnly(data.OwnerType)); // what was hit has gone

        const Position board = m_game.Board().ToPosition(data.OwnerType);
        int own = board.OnBar + board.BorneOff, others = board.OpponentOnBar + board.OpponentBorneOff;
        for (const int count : board.Points)
            (count > 0 ? own : others) += std::abs(count);
        REQUIRE(own == 15);
        REQUIRE(others == 15);
    }

    Game& m_game;
    engine::Subscription m_moved;
};

/// Points to the side of the user, for each game.
std::vector<int> PlayGames(int count, std::uint64_t seed)
{
    profile::ProfileRun run;
    run.Run.Host.Running.GameChance() = engine::Random(seed);
    HeadlessMatch match(run);
    std::vector<int> results;
    while (int(results.size()) < count)
    {
        match.StartGame();
        const Referee referee(match.Game());
        match.PlayUntil([&] { return match.Result.has_value(); });
        results.push_back(match.Result->PlayerWon ? match.Result->Score : -match.Result->Score);
    }
    return results;
}

/// What the user finds when it is their move and nothing is on its way.
void CheckTableAtRest(HeadlessMatch& match)
{
    Game& game = match.Game();
    const TableWithoutPictures& table = match.Table();
    const PlayerBase* player = game.PlayersController.ActivePlayer();
    const bool isUsersMove = player && player->PlayedBy() == PlayerTypes::User && player->IsActivated();
    if (!isUsersMove || table.Board.IsAnyCheckerMoving() || game.BoardController.IsDoingMoveWithSeparateSteps)
        return;

    const auto& level = match.Profile().LevelSettings;
    const Position board = game.Board().ToPosition(OwnerTypes::White);
    const bool canMove = player->HasPossibleMove();
    const bool hasMoved =
        board.PipCount() != BoardDataUtils::GetPipsLeft(level.BoardData(), OwnerTypes::White);
    const bool mayDouble = !match.Params().IsRollButtonEnabled() && !hasMoved && player->CanOfferCube() &&
                           level.CubeOwner != int(OwnerTypes::Black) && level.Cube < 64;
    REQUIRE(table.EndTurn.IsUsable() != canMove);
    REQUIRE(table.Undo.IsUsable() == hasMoved);
    REQUIRE(table.Cube.IsUsable() == mayDouble);
    REQUIRE_FALSE(table.Roll.IsUsable());
    REQUIRE(table.Autocomplete.IsUsable() != game.Board().IsThereAnyIntersections());

    const bool isAnythingLit =
        table.Board.Homes[0].IsHighlighted || std::ranges::any_of(table.Board.Stations, [](const auto& point)
                                                  { return point.State != StationStates::Normal; });
    const bool isLifted = game.BoardController.SelectedChecker() != nullptr;
    REQUIRE(isAnythingLit == isLifted);
    if (canMove && board.OnBar > 0) REQUIRE(isLifted);
}

/// Taps anything, anywhere, and sometimes what is lit up.
class Monkey
{
public:
    Monkey(HeadlessMatch& match, std::uint64_t seed) : m_match(match), m_random(seed) {}

    void Act()
    {
        TableWithoutPictures& table = m_match.Table();
        switch (m_random.Range(0, 60))
        {
        case 0:
            return table.Undo.Press();
        case 1:
            m_match.Windows.IsDoubleAccepted = m_random.Range(0, 8) > 0;
            return table.Cube.Press();
        case 2:
            return table.Autocomplete.Press();
        case 3:
        case 4:
        case 5:
            return table.EndTurn.Press();
        case 6:
            return table.Roll.Press();
        case 7:
            return table.Board.Tap({});
        default:
            if (!table.Board.IsAnyCheckerMoving()) table.Board.Tap(ChooseHolder());
        }
    }

private:
    int ChooseHolder()
    {
        const auto& board = m_match.Table().Board;
        for (int id = 0; id < 24; ++id)
            if (board.Stations[std::size_t(id)].State == StationStates::PossibleMove &&
                m_random.Range(0, 2) == 0)
                return id;
        return board.Homes[0].IsHighlighted ? -1 : m_random.Range(-1, 25);
    }

    HeadlessMatch& m_match;
    engine::Random m_random;
};

} // namespace

TEST_CASE("Game: two computers play to the end by the rules, the same way for a seed")
{
    const std::vector<int> results = PlayGames(8, 1);
    CHECK(PlayGames(8, 1) == results);
    CHECK(PlayGames(8, 2) != results);
}

TEST_CASE("Game: ten thousand games between computers" * doctest::skip())
{
    CHECK(PlayGames(10000, 3).size() == 10000);
}

TEST_CASE("Game: no way of tapping breaks or stops it")
{
    struct Case
    {
        std::string_view Name;
        bool IsDieByDie, IsRollButton, IsUndoLimited;
    };
    const Case cases[] = {
        {"whole moves", false, false, false},
        {"die by die", true, false, false},
        {"with a button for the dice", true, true, false},
        {"with few uses of undo", false, true, true},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        profile::ProfileRun run;
        run.Profile.TutorialSettings.AppWasInstalledAfterNewOnboarding = c.IsDieByDie;
        run.Params.SetRollButtonEnabled(c.IsRollButton);
        run.Params.SetUndoRewardedEnabled(c.IsUndoLimited);
        HeadlessMatch match(run, GameplayType::PvB);
        for (int i = 0; i < 4; ++i)
        {
            run.Profile.RoundSettings.TargetPoints = 7;
            run.Profile.RoundSettings.IsCubeActivated = true;
            match.StartGame();
            const Referee referee(match.Game());
            Monkey monkey(match, std::uint64_t(i));
            for (int frames = 0; !match.Result; ++frames)
            {
                REQUIRE(frames < 100000);
                monkey.Act();
                if (frames % 4 != 0) continue;
                match.Frame();
                CheckTableAtRest(match);
            }
        }
    }
}

TEST_CASE("Game: goes on after a sudden end with the same board and dice")
{
    const auto files = std::make_shared<platform::MemoryFiles>();
    profile::BoardData board;
    profile::ThrownDicesData thrown;
    int throws = 0;
    {
        profile::ProfileRun run(files);
        HeadlessMatch match(run);
        match.StartGame();
        const engine::Subscription dicesThrown = match.Game().Events().Dices.DicesThrown.Subscribe(
            [&](const profile::ThrownDicesData& data)
            {
                board = match.Game().Board().ToData();
                thrown = data;
                ++throws;
            });
        match.PlayUntil([&] { return throws == 15; });
        bool isMoved = false;
        const engine::Subscription moved =
            match.Game().Events().Board.AfterPlayerMove.Subscribe([&] { isMoved = true; });
        match.PlayUntil([&] { return isMoved && match.Game().Board().ToData() != board; });
        run.Run.Settle();
    }
    profile::ProfileRun run(files);
    HeadlessMatch match(run);
    match.StartGame();
    CHECK(match.Game().Board().ToData() == board);
    profile::ThrownDicesData thrownAgain;
    const engine::Subscription activated = match.Game().Events().Players.BeforeActivatePlayer.Subscribe(
        [&](PlayerBase& player)
        {
            if (thrownAgain.HasProgress()) return;
            const TableWithoutPictures& table = match.Table();
            const auto& dices = table.Board.Dices[player.OwnerType() == OwnerTypes::White ? 0 : 1];
            thrownAgain = {int(player.OwnerType()), dices[0].Side, dices[1].Side, thrown.IsFirstThrow};
        });
    match.PlayUntil([&] { return thrownAgain.HasProgress(); });
    CHECK(thrownAgain == thrown);
}

TEST_CASE("Game: whenever the program ends, the match goes on from one moment of it")
{
    struct Moment
    {
        profile::BoardData Board;
        profile::ThrownDicesData Thrown;
    };
    const auto files = std::make_shared<platform::MemoryFiles>();
    engine::Random random(7);
    std::map<std::pair<int, int>, Moment> throws; // by finished games and throws of the present one
    int gamesSeen = 0, resumed = 0;
    for (int start = 0; start < 150; ++start)
    {
        CAPTURE(start);
        files->Restart();
        profile::ProfileRun run(files);
        run.Run.Host.Running.GameChance() = engine::Random(std::uint64_t(start));
        auto& round = run.Profile.RoundSettings;
        auto& level = run.Profile.LevelSettings;
        if (!round.HasProgress())
        {
            REQUIRE_FALSE(level.HasProgress());
            throws.clear();
            gamesSeen = 0;
            round.TargetPoints = 7;
        }
        REQUIRE(round.GamesPlayed() >= gamesSeen);
        gamesSeen = round.GamesPlayed();
        if (level.HasProgress())
        {
            const Moment& moment = throws.at({gamesSeen, level.MoveNumber});
            REQUIRE(level.BoardData() == moment.Board);
            REQUIRE(level.ThrownDicesData() == moment.Thrown);
            ++resumed;
        }

        HeadlessMatch match(run);
        match.StartGame();
        const engine::Subscription thrown = match.Game().Events().Dices.DicesThrown.Subscribe(
            [&](const profile::ThrownDicesData& data) {
                throws[{round.GamesPlayed(), level.MoveNumber}] = {match.Game().Board().ToData(), data};
            });
        for (int frames = random.Range(0, 150); frames > 0 && !match.Result; --frames)
            match.Frame();
        run.Run.Settle(); // or a busy machine writes moments that are long past
        files->StopAfter(random.Range(0, 40));
        for (int frames = 20; frames > 0 && !match.Result; --frames)
            match.Frame();
        run.Run.Settle();
        run.Run.Host.TakeErrors();
    }
    CHECK(resumed > 50);
}

} // namespace game
