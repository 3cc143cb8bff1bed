#include "platform/Preferences.h"

#include "engine/TestHost.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

namespace platform
{

namespace
{

struct PreferencesRun
{
    explicit PreferencesRun(std::shared_ptr<MemoryFiles> files)
    {
        SetFiles(std::move(files));
        Application::Current().SetDataFolder("/data");
    }

    engine::TestHost Host;
};

} // namespace

TEST_CASE("Preferences: a change is kept within a second, and when the program pauses or quits")
{
    struct Case
    {
        std::string_view Name;
        std::function<void(engine::TestHost&)> Wait;
        bool IsKept;
    };
    const Case cases[] = {
        {"killed at once", [](engine::TestHost&) {}, false},
        {"killed after a second", [](engine::TestHost& host) { host.Run(1); }, true},
        {"paused",
            [](engine::TestHost& host)
            {
                host.Frames();
                host.Running.SetPaused(true);
            },
            true},
        {"quit",
            [](engine::TestHost& host)
            {
                host.Running.Quit();
                host.Frames();
            },
            true},
        {"saved", [](engine::TestHost&) { Preferences::Current().Save(); }, true},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto files = std::make_shared<MemoryFiles>();
        {
            PreferencesRun run(files);
            Preferences::Current().SetText("name", "J\u00FCrg");
            Preferences::Current().SetText("empty", "");
            c.Wait(run.Host);
            run.Host.Running.Outstanding().Settle();
            files->StopAfter(0);
        }
        files->Restart();
        PreferencesRun run(files);
        CHECK(
            Preferences::Current().GetText("name") == (c.IsKept ? std::optional("J\u00FCrg") : std::nullopt));
        CHECK(Preferences::Current().HasKey("empty") == c.IsKept);
    }
}

TEST_CASE("Preferences: deleting, damage and a disk that is full for a while")
{
    const auto files = std::make_shared<MemoryFiles>();
    {
        PreferencesRun run(files);
        auto& preferences = Preferences::Current();
        for (const char* key : {"a", "b"})
            preferences.SetText(key, "1");
        preferences.Delete("a");
        CHECK_FALSE(preferences.GetText("a"));
        preferences.Save();
        files->SetFault([](MemoryFiles::Change, const auto&)
            { return std::make_error_code(std::errc::no_space_on_device); });
        preferences.DeleteAll();
        CHECK_FALSE(preferences.HasKey("b"));
        preferences.SetText("c", "1");
        run.Host.Run(1);
        run.Host.Running.Queue().Drain();
        CHECK(run.Host.TakeTexts().size() == 1);
        files->SetFault({});
        run.Host.Run(11);
        files->StopAfter(0);
    }
    files->Restart();
    {
        PreferencesRun run(files);
        CHECK_FALSE(Preferences::Current().HasKey("b"));
        CHECK(Preferences::Current().HasKey("c"));
        REQUIRE_FALSE(files->Write("/data/preferences.json", Bytes{'{', '"'}));
    }
    PreferencesRun run(files);
    CHECK_FALSE(Preferences::Current().HasKey("c"));
    CHECK(run.Host.TakeTexts().size() == 1);
}

TEST_CASE("Preferences: a file that can't be read is kept for a start that can")
{
    const auto toBytes = [](std::string_view text) { return Bytes(text.begin(), text.end()); };
    for (const bool isDeleted : {false, true})
    {
        CAPTURE(isDeleted);
        const auto files = std::make_shared<MemoryFiles>();
        REQUIRE_FALSE(files->MakeFolder("/data"));
        REQUIRE_FALSE(files->Write("/data/preferences.json", toBytes("unreadable")));
        {
            PreferencesRun run(files);
            Preferences::Current().SetText("a", "new");
            Preferences::Current().Save();
            if (isDeleted) Preferences::Current().DeleteAll();
            Preferences::Current().Save();
            run.Host.TakeTexts();
        }
        CHECK(files->IsFile("/data/preferences_unread.json") != isDeleted);
        if (isDeleted) continue;

        REQUIRE_FALSE(files->Write("/data/preferences_unread.json", toBytes(R"({"a": "old", "b": "old"})")));
        for (int start = 0; start < 2; ++start)
        {
            PreferencesRun run(files);
            CHECK(Preferences::Current().GetText("a") == "new");
            CHECK(Preferences::Current().GetText("b") == "old");
            run.Host.Run(1);
            CHECK_FALSE(files->IsFile("/data/preferences_unread.json"));
        }
    }
}

} // namespace platform
