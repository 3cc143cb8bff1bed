#include "profile/UserProfileManager.h"

#include "platform/Preferences.h"
#include "profile/ProfileRun.h"

namespace profile
{

namespace
{

using platform::MemoryFiles;

BoardData ProfileTestBoard(std::int32_t place)
{
    BoardData board;
    board.WhiteCheckers.assign(BoardData::CheckersCount, place);
    board.BlackCheckers.assign(BoardData::CheckersCount, 23 - place);
    return board;
}

} // namespace

TEST_CASE("Profile: everything is there again after a restart")
{
    const auto files = std::make_shared<MemoryFiles>();
    int avatar = 0;
    {
        ProfileRun run(files);
        UserProfileManager& profile = run.Profile;
        avatar = profile.GameSettings.AvatarId;
        CHECK((avatar >= 1 && avatar <= 36));
        std::vector<int> told;
        const auto undo = profile.GameSettings.UndoCountValueChanged.Subscribe(
            [&](int count)
            {
                CHECK(profile.GameSettings.UndoCount == count);
                told.push_back(count);
            });
        profile.GameSettings.UndoCount = 3;
        profile.GameSettings.UndoCount = 3;
        CHECK(told == std::vector{3});
        profile.TutorialSettings.SetUserExperienceLevel(UserExperienceLevel::TriedToPlay);
        profile.AnalyticsSettings.LevelNum += 2;
        profile.ControlledRandomSettings.SetFirstMoveWinnerAndGames(2, 1);
        CHECK_FALSE(profile.HasRoundOrLevelProgress());

        profile.RoundSettings.TargetPoints = 5;
        profile.RoundSettings.SetDefaultPoints();
        profile.LevelSettings.SetBoardData(ProfileTestBoard(4));
        profile.LevelSettings.SetThrownDicesData({1, 6, 5});
        profile.LevelSettings.CubeOwner = 2;
        profile.SetDcSaveKey("1_2_2026");
        CHECK_FALSE(profile.HasRoundOrLevelProgress());
    }
    ProfileRun run(files);
    UserProfileManager& profile = run.Profile;
    CHECK(profile.GameSettings.AvatarId == avatar);
    CHECK(profile.GameSettings.UndoCount == 3);
    CHECK(profile.TutorialSettings.IsInexperiencedPlayer());
    CHECK(profile.AnalyticsSettings.LevelNum == 2);
    CHECK(profile.ControlledRandomSettings.FirstMoveWinner() == 2);
    CHECK(profile.RoundSettings.TargetPoints == 5);
    CHECK(profile.RoundSettings.HasProgress());
    CHECK(profile.LevelSettings.HasProgress());
    CHECK(profile.LevelSettings.BoardData() == ProfileTestBoard(4));
    CHECK(profile.LevelSettings.ThrownDicesData() == ThrownDicesData{1, 6, 5});
    CHECK(profile.LevelSettings.CubeOwner == 2);
    CHECK(run.TakeReasons().empty());
}

TEST_CASE("Profile: whenever the program ends, board, throw and counters are those of one moment")
{
    for (int changes = 0; changes < 60; ++changes)
    {
        CAPTURE(changes);
        const auto files = std::make_shared<MemoryFiles>();
        {
            ProfileRun run(files);
            for (int turn = 1; turn <= 3; ++turn)
            {
                if (turn == 2) run.Run.Settle();
                if (turn == 2) files->StopAfter(changes);
                run.Profile.LevelSettings.SetBoardData(ProfileTestBoard(turn));
                run.Profile.LevelSettings.SetThrownDicesData({1, turn, 6});
                run.Profile.LevelSettings.MoveNumber = turn;
                run.Run.Host.Frames();
                run.Run.Settle();
                run.Run.Host.TakeErrors();
            }
        }
        files->Restart();
        ProfileRun run(files);
        REQUIRE(run.Profile.LevelSettings.HasProgress());
        const int turn = run.Profile.LevelSettings.MoveNumber;
        CHECK(run.Profile.LevelSettings.BoardData() == ProfileTestBoard(turn));
        CHECK(run.Profile.LevelSettings.ThrownDicesData().Value1 == turn);
    }
}

TEST_CASE("Profile: a game that a full disk didn't take is stored whole as soon as there is room")
{
    const auto files = std::make_shared<MemoryFiles>();
    {
        ProfileRun run(files);
        LevelSettings& level = run.Profile.LevelSettings;
        const auto play = [&](int turn)
        {
            level.SetBoardData(ProfileTestBoard(turn));
            level.SetThrownDicesData({1, turn, 6});
            run.Run.Host.Frames();
            run.Run.Settle();
        };
        play(1);
        files->SetFault([](auto...) { return std::make_error_code(std::errc::no_space_on_device); });
        play(2);
        run.Run.Host.TakeErrors();
        files->SetFault({});
        level.MoveNumber = 2;
        run.Run.Host.Frames();
    }
    ProfileRun run(files);
    CHECK(run.Profile.LevelSettings.MoveNumber == 2);
    CHECK(run.Profile.LevelSettings.BoardData() == ProfileTestBoard(2));
    CHECK(run.Profile.LevelSettings.ThrownDicesData().Value1 == 2);
}

TEST_CASE("Profile: what a full disk didn't take outlasts a visit elsewhere")
{
    struct Case
    {
        std::string_view Refused; // a part of the path
        std::string_view RoomComes;
    };
    for (const Case& c :
        {Case{"", "before it"}, Case{"", "meanwhile"}, Case{"", "never"}, Case{"RoundData", "never"},
            Case{"RoundData", "meanwhile"}, Case{"Board", "never"}, Case{"Board", "meanwhile"}})
    {
        CAPTURE(c.Refused);
        CAPTURE(c.RoomComes);
        const auto files = std::make_shared<MemoryFiles>();
        const auto check = [](const UserProfileManager& profile)
        {
            CHECK(profile.RoundSettings.UserPoints == 2);
            CHECK(profile.LevelSettings.BoardData() == ProfileTestBoard(2));
            CHECK(profile.LevelSettings.ThrownDicesData().Value1 == 2);
        };
        {
            ProfileRun run(files);
            UserProfileManager& profile = run.Profile;
            const auto play = [&](int turn)
            {
                profile.RoundSettings.UserPoints = turn;
                profile.LevelSettings.SetBoardData(ProfileTestBoard(turn));
                profile.LevelSettings.SetThrownDicesData({1, turn, 6});
                run.Run.Host.Frames();
                run.Run.Settle();
            };
            profile.RoundSettings.TargetPoints = 5;
            play(1);
            files->SetFault(
                [&c](auto, const auto& path)
                {
                    return path.string().find(c.Refused) == std::string::npos
                               ? std::error_code()
                               : std::make_error_code(std::errc::no_space_on_device);
                });
            play(2);
            if (c.RoomComes == "before it") files->SetFault({});
            profile.SetDcSaveKey("1_2_2026");
            play(3);
            if (c.RoomComes == "meanwhile") files->SetFault({});
            profile.SetDefaultSaveKey();
            check(profile);
            run.Run.Host.Frames();
            run.Run.Settle();
            run.Run.Host.TakeErrors();
        }
        if (c.RoomComes != "never") check(ProfileRun(files).Profile);
    }
}

TEST_CASE("Profile: a booked game is in the points or on the board, never in both")
{
    for (int changes = 0; changes < 40; ++changes)
    {
        CAPTURE(changes);
        const auto files = std::make_shared<MemoryFiles>();
        {
            ProfileRun run(files);
            run.Profile.RoundSettings.TargetPoints = 5;
            run.Profile.RoundSettings.SetDefaultPoints();
            run.Profile.LevelSettings.SetBoardData(ProfileTestBoard(1));
            run.Profile.LevelSettings.SetThrownDicesData({1, 2, 3});
            run.Run.Host.Frames();
            run.Run.Settle();
            files->StopAfter(changes);
            run.Profile.BookGame(
                [&]
                {
                    run.Profile.RoundSettings.UserWins += 1;
                    run.Profile.RoundSettings.UserPoints += 2;
                });
            CHECK(run.Profile.LevelSettings.BoardData() == ProfileTestBoard(1));
            run.Run.Settle();
            run.Run.Host.TakeErrors();
        }
        files->Restart();
        ProfileRun run(files);
        const bool isBooked = run.Profile.RoundSettings.UserPoints == 2;
        CHECK(run.Profile.RoundSettings.UserWins == int(isBooked));
        CHECK(run.Profile.LevelSettings.HasProgress() != isBooked);
    }
}

TEST_CASE("Profile: a match whose result was booked but never seen is none")
{
    const auto files = std::make_shared<MemoryFiles>();
    {
        ProfileRun run(files);
        run.Profile.RoundSettings.TargetPoints = 3;
        run.Profile.RoundSettings.SetDefaultPoints();
        run.Profile.BookGame([&] { run.Profile.RoundSettings.UserPoints = 4; });
        run.Run.Settle();
    }
    ProfileRun run(files);
    CHECK_FALSE(run.Profile.HasRoundOrLevelProgress());
}

TEST_CASE("Profile: given up, a match leaves no game behind, and a game nothing for the next one")
{
    for (int changes = 0; changes < 30; ++changes)
    {
        CAPTURE(changes);
        const auto files = std::make_shared<MemoryFiles>();
        {
            ProfileRun run(files);
            run.Profile.RoundSettings.TargetPoints = 5;
            run.Profile.RoundSettings.SetDefaultPoints();
            run.Profile.LevelSettings.SetBoardData(ProfileTestBoard(1));
            run.Profile.LevelSettings.SetThrownDicesData({1, 2, 3});
            run.Profile.LevelSettings.Cube = 4;
            run.Profile.LevelSettings.SmartDicePlayerSet = {1, 2, 3};
            run.Run.Host.Frames();
            run.Run.Settle();
            files->StopAfter(changes);
            run.Profile.ResetRoundProgress();
            run.Run.Host.TakeErrors();
        }
        files->Restart();
        ProfileRun run(files);
        LevelSettings& level = run.Profile.LevelSettings;
        const bool isGameThere = level.HasProgress();
        if (isGameThere) CHECK(run.Profile.RoundSettings.HasProgress());
        CHECK(level.Cube == (isGameThere ? 4 : 1));
        CHECK(level.SmartDicePlayerSet.Get().empty() != isGameThere);
    }
}

TEST_CASE("Profile: a match that was given up stays so, also on a disk that lets nothing go")
{
    ProfileRun run;
    run.Profile.RoundSettings.SetDefaultPoints();
    run.Profile.LevelSettings.SetBoardData(ProfileTestBoard(1));
    run.Profile.LevelSettings.SetThrownDicesData({1, 2, 3});
    run.Run.Host.Frames();
    run.Run.Settle();
    run.Run.Files->SetFault([](MemoryFiles::Change, const auto&)
        { return std::make_error_code(std::errc::read_only_file_system); });
    run.Profile.ResetRoundProgress();
    CHECK_FALSE(run.Profile.HasRoundOrLevelProgress());
    run.Run.Host.TakeErrors();
}

TEST_CASE("Profile: a stored game that can't go on is none")
{
    const std::pair<std::string_view, std::function<void(LevelSettings&)>> cases[] = {
        {"too few checkers",
            [](LevelSettings& level)
            {
                BoardData board = ProfileTestBoard(3);
                board.WhiteCheckers.pop_back();
                level.SetBoardData(board);
            }},
        {"a checker beyond the board",
            [](LevelSettings& level) { level.SetBoardData(ProfileTestBoard(25)); }},
        {"both sides on one point",
            [](LevelSettings& level)
            {
                BoardData board = ProfileTestBoard(3);
                board.WhiteCheckers[0] = board.BlackCheckers[0];
                level.SetBoardData(board);
            }},
        {"a cube of a million", [](LevelSettings& level) { level.Cube = 1 << 20; }},
        {"a cube of three", [](LevelSettings& level) { level.Cube = 3; }},
        {"a cube below nothing", [](LevelSettings& level) { level.Cube = std::numeric_limits<int>::min(); }},
        {"a throw of nobody",
            [](LevelSettings& level) {
                level.SetThrownDicesData({0, 1, 1});
            }},
        {"a seven",
            [](LevelSettings& level) {
                level.SetThrownDicesData({1, 7, 1});
            }},
    };
    for (const auto& [name, damage] : cases)
    {
        CAPTURE(name);
        ProfileRun run;
        LevelSettings& level = run.Profile.LevelSettings;
        level.SetBoardData(ProfileTestBoard(3));
        level.SetThrownDicesData({2, 1, 1});
        level.Cube = 8;
        CHECK(level.HasProgress());
        damage(level);
        CHECK_FALSE(level.HasProgress());
        run.Profile.SetDefaultSaveKey();
        CHECK(level.Cube == 1); // nothing goes over to the next game
    }
}

TEST_CASE("Profile: what older versions kept is taken over once")
{
    const auto files = std::make_shared<MemoryFiles>();
    const auto save = [](ProfileRun& run, const std::string& key, const auto& record)
    {
        platform::Bytes bytes;
        REQUIRE(persistence::SerializeContainer(record, bytes));
        REQUIRE(run.Binary.SaveData(key, bytes));
    };
    LevelDataV1 level;
    level.Cube = 4;
    level.BoardData = BoardDataV1{
        ProfileTestBoard(2).WhiteCheckers, ProfileTestBoard(2).BlackCheckers, ThrownDicesData{2, 4, 1}, true};
    RoundData round;
    round.TargetPoints = 7;
    round.WhitePoints = 3;
    GameData game;
    game.AvatarId = 12;
    {
        ProfileRun run(files);
        run.Run.Settle();
        platform::RemoveAll(*files, core::ApplicationUtils::SaveDirectory());
        save(run, "Vavivodiza.GameSettings", game);
        save(run, "Vavivodiza.LevelSettings", level);
        save(run, "Vavivodiza.RoundSettings", round);
        run.Values.SetValue("Vavivodiza.AnalyticsSettings", AnalyticsData{.LevelNum = 9});
        run.Values.ForceSave();
        files->StopAfter(0);
    }
    files->Restart();
    for (int start = 0; start < 2; ++start)
    {
        ProfileRun run(files);
        CHECK(run.Profile.GameSettings.AvatarId == 12);
        CHECK(run.Profile.AnalyticsSettings.LevelNum == 9);
        CHECK(run.Profile.RoundSettings.UserPoints == 3);
        CHECK(run.Profile.LevelSettings.Cube == 4);
        CHECK(run.Profile.LevelSettings.HasProgress());
        CHECK_FALSE(run.Binary.GetData("Vavivodiza.LevelSettings"));
        CHECK_FALSE(run.Binary.GetData("Vavivodiza.RoundSettings"));
        CHECK(run.TakeReasons().empty());
    }
}

TEST_CASE("Profile: records whose ids were exchanged once are still read")
{
    ProfileRun run;
    ControlledRandomDataForMigration older;
    older.UserDoubleDiceCount = 7;
    platform::Bytes bytes;
    REQUIRE(persistence::SerializeContainer(older, bytes));
    REQUIRE(
        run.Run.Storage.IO
            .Write((core::ApplicationUtils::SaveDirectory() / ProductName / "ControlledRandomData").string(),
                bytes)
            .IsSuccess());
    CHECK(run.Profile.ControlledRandomSettings.UserDoubleDiceCount == 7);
    CHECK(run.TakeReasons().empty());
}

TEST_CASE("Profile: a deletion holds where files can't be deleted, and what is stored later stays")
{
    struct Case
    {
        std::string_view Name;
        bool CanBeEmptied;
        int DeletingStarts;
    };
    for (const Case& c : {Case{"they are emptied", true, 1}, {"given up when that fails, too", false, 3}})
    {
        CAPTURE(c.Name);
        const auto files = std::make_shared<MemoryFiles>();
        const std::filesystem::path later = "/data/files/save/later";
        {
            ProfileRun run(files);
            run.Profile.GameSettings.UndoCount = 7;
            run.Run.Settle();
            files->SetFault(
                [&c](MemoryFiles::Change change, const auto& path)
                {
                    const bool isStuck = path.string().find("GameData_back0") != std::string::npos &&
                                         (change == MemoryFiles::Change::Remove ||
                                             (change == MemoryFiles::Change::Write && !c.CanBeEmptied));
                    return isStuck ? std::make_error_code(std::errc::io_error) : std::error_code();
                });
            run.Profile.ClearData();
            run.Run.Host.TakeErrors();
        }
        for (int start = 0; start < 5; ++start)
        {
            CAPTURE(start);
            ProfileRun run(files);
            if (c.CanBeEmptied) CHECK(run.Profile.GameSettings.UndoCount == start);
            CHECK(files->IsFile(later) == (start >= c.DeletingStarts));
            REQUIRE_FALSE(files->Write(later, platform::Bytes{1}));
            run.Profile.GameSettings.UndoCount = start + 1;
            run.Run.Settle();
            run.Run.Host.TakeErrors();
        }
    }
}

TEST_CASE("Profile: a deletion holds also when the disk is full")
{
    for (const bool staysFull : {false, true})
    {
        CAPTURE(staysFull);
        const auto files = std::make_shared<MemoryFiles>();
        {
            ProfileRun run(files);
            run.Profile.RoundSettings.TargetPoints = 5;
            run.Profile.RoundSettings.UserPoints = 2;
            run.Values.SetValue("old", 1);
            platform::Preferences::Current().Save();
            run.Run.Settle();
            std::atomic<bool> isFull = true;
            files->SetFault(
                [&isFull, staysFull](MemoryFiles::Change change, const auto& path)
                {
                    if (change == MemoryFiles::Change::Remove &&
                        path.string().find("RoundData") != std::string::npos)
                        isFull = staysFull;
                    return isFull && change == MemoryFiles::Change::Write
                               ? std::make_error_code(std::errc::no_space_on_device)
                               : std::error_code();
                });
            run.Profile.ClearData();
            run.Profile.RoundSettings.UserPoints = 3;
            run.Run.Settle();
            run.Run.Host.TakeErrors();
            files->SetFault({});
        }
        ProfileRun run(files);
        CHECK_FALSE(run.Profile.RoundSettings.HasProgress());
        CHECK_FALSE(run.Values.HasKey("old"));
    }
}

TEST_CASE("Profile: a deletion holds, however the program ends and goes on")
{
    const std::filesystem::path won = "/data/VellmontData/resources/ops/awards/won";
    // Before its mark is on the disk, the deletion hasn't begun.
    for (int changes = 5; changes < 80; changes += 3)
    {
        CAPTURE(changes);
        const auto files = std::make_shared<MemoryFiles>();
        {
            ProfileRun run(files);
            run.Profile.GameSettings.LevelsCounter = 8;
            run.Profile.RoundSettings.UserPoints = 2;
            run.Values.SetValue("old", 1);
            REQUIRE_FALSE(platform::MakeFolders(*files, won.parent_path()));
            REQUIRE_FALSE(files->Write(won, platform::Bytes{1}));
            run.Run.Settle();
            files->StopAfter(changes);
            run.Profile.ClearData();
            // The last frames of a game still write.
            run.Profile.RoundSettings.UserPoints = 3;
            run.Profile.GameSettings.UndoCount = 5;
            run.Values.SetValue("late", 1);
            run.Run.Host.TakeErrors();
        }
        files->Restart();
        ProfileRun run(files);
        CHECK(run.Profile.GameSettings.LevelsCounter == 0);
        CHECK(run.Profile.GameSettings.UndoCount == 0);
        CHECK_FALSE(run.Profile.RoundSettings.HasProgress());
        CHECK_FALSE(run.Values.HasKey("old"));
        CHECK_FALSE(run.Values.HasKey("late"));
        CHECK_FALSE(files->IsFile(won));
        run.Run.Host.TakeErrors();
    }
}

} // namespace profile
