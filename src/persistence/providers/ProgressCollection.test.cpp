/*
 * Checks the keys and the list of keys that a collection leaves in the preferences, and the move
 * from an old prefix to a new one. Values are set through one collection and read through another
 * over the same provider, which works because a collection loads its list of keys when it is made.
 */
#include "persistence/providers/ProgressCollection.h"

#include "engine/TestHost.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Application.h"
#include "platform/Preferences.h"
#include "platform/files/MemoryFiles.h"

namespace persistence
{

namespace
{

struct ProgressOfMap
{
    std::int32_t Stage = 0;

    static constexpr std::string_view ProgressName = "MapProgress";
    using Fields = std::tuple<Member<&ProgressOfMap::Stage>>;
};

struct ProgressOfEvent
{
    bool IsWon = false;

    static constexpr std::string_view ProgressName = "LiveOpsEventProgress";
    using Fields = std::tuple<Member<&ProgressOfEvent::IsWon>>;
};

} // namespace

TEST_CASE("ProgressCollection: each kind of record has a key of its own for an event")
{
    engine::TestHost host;
    platform::SetFiles(std::make_shared<platform::MemoryFiles>());
    platform::Application::Current().SetDataFolder("/data");
    const auto stored = [](const std::string& key) { return platform::Preferences::Current().GetText(key); };
    const std::string listKey = "live_ops_progress_ids";
    PreferencesDataProvider values;

    ProgressCollection progress(values, "live_ops_progress_");
    // With nothing set, the list isn't written either.
    CHECK_FALSE(progress.DeleteAll());
    CHECK_FALSE(values.HasKey(listKey));
    CHECK_FALSE(progress.GetProgress<ProgressOfMap>(7));
    progress.SetProgress(7, ProgressOfMap{2});
    // The id goes into the key as text, so 7 and "7" are the same entry and Stage 3 replaces 2.
    progress.SetProgress("7", ProgressOfMap{3});
    progress.SetProgress(7, ProgressOfEvent{true});
    progress.SetProgress("banner", std::string("seen"));
    CHECK(stored("live_ops_progress_MapProgress7") == R"({"Stage":3})");
    CHECK(stored("live_ops_progress_Stringbanner") == "seen");
    CHECK(stored(listKey) == R"(["live_ops_progress_MapProgress7","live_ops_progress_LiveOpsEventProgress7",)"
                             R"("live_ops_progress_Stringbanner"])");

    ProgressCollection later(values, "live_ops_progress_"); // the next run
    CHECK(later.GetProgress<ProgressOfMap>("7")->Stage == 3);
    // Four calls made three keys. As plain texts all of them can be read, the JSON of the records
    // included.
    CHECK(later.GetAll<std::string>().size() == 3);
    CHECK(later.DeleteProgress<ProgressOfMap>(7));
    CHECK_FALSE(later.DeleteProgress<ProgressOfMap>(7));
    CHECK_FALSE(values.HasKey("live_ops_progress_MapProgress7"));
    CHECK(later.GetProgress<ProgressOfEvent>(7)->IsWon);
    CHECK(later.DeleteAll());
    CHECK_FALSE(later.GetProgress<ProgressOfEvent>(7));
    // The list itself stays, as an empty array.
    CHECK(stored(listKey) == "[]");
}

TEST_CASE("ProgressCollection: what was stored with another prefix is taken over once")
{
    engine::TestHost host;
    platform::SetFiles(std::make_shared<platform::MemoryFiles>());
    platform::Application::Current().SetDataFolder("/data");
    PreferencesDataProvider values;
    {
        ProgressCollection old(values, "MapProgress_");
        old.SetProgress(7, ProgressOfMap{2});
        old.SetProgress(8, ProgressOfMap{3});
    }
    ProgressCollection progress(values, "map_progress_");
    // Set before the move, so the old 3 for this event must not replace it.
    progress.SetProgress(8, ProgressOfMap{4});
    // The first round moves event 7 with its old Stage 2, and the end of the round sets 3. The
    // second finds no old list, changes nothing and so reads 2 + 1 = 3.
    for (int start = 0; start < 2; ++start)
    {
        progress.TakeOver("MapProgress_");
        CHECK(progress.GetProgress<ProgressOfMap>(7)->Stage == 2 + start);
        CHECK(progress.GetProgress<ProgressOfMap>(8)->Stage == 4);
        progress.SetProgress(7, ProgressOfMap{3});
    }
    CHECK(progress.GetAll<ProgressOfMap>().size() == 2);
    // The old entries are deleted with their list, which is why a second call has nothing to take.
    CHECK_FALSE(values.HasKey("MapProgress_MapProgress7"));
    CHECK_FALSE(values.HasKey("MapProgress_ids"));
}

} // namespace persistence
