/*
 * Runs the cache against a disk in memory and a test host whose frames and clock the tests move on
 * themselves. Work that the cache has queued shows its effect only after Host.Frames() or
 * Host.Run(), and several tests look at the state both before and after. A further CacheRun on the
 * same MemoryFiles plays the next start of the program. Expectations are checked on the files, the
 * index, the logged errors and the analytics.
 */
#include "net/kavs/CacheController.h"

#include "core/RoutineRunner.h"
#include "engine/TestHost.h"
#include "native_bridge/TestConfig.h"
#include "persistence/crypto/CrcCalculator.h"
#include "persistence/records/Container.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

namespace net
{

namespace
{

using Texts = std::vector<std::string>;
using platform::Bytes;

/// One run of a program with a cache.
struct CacheRun
{
    explicit CacheRun(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>())
        : Files(std::move(files))
    {
        // The files and the data folder must be set before the cache is made, because its
        // constructor takes both and reads the disk at once.
        platform::SetFiles(Files);
        platform::Application::Current().SetDataFolder("/data");
        KAVSAnalytics::Init(Config);
        Cache = std::make_unique<CacheController>(core::RoutineRunner::Instance());
    }

    void Write(
        const std::string& id, const Bytes& content, const std::string& tag = "tag", int expiration = 0)
    {
        // The check sum is that of the content, so a later read accepts it unless a test changes
        // one of the two files.
        CachedResourceMetaV2 meta{tag, expiration, "", persistence::CrcCalculator::GetCrc(content)};
        // Without a last access the resource could never expire.
        meta.SetLastAccess(Host.Time.UtcNow());
        Cache->CacheResource(id, std::make_shared<Bytes>(content), meta,
            [this](bool isCached) { WasCached.push_back(isCached); });
    }
    std::optional<Bytes> Read(const std::string& id)
    {
        std::optional<Bytes> content;
        // No time limit, so the answer comes when the read is done, or at once if the resource
        // isn't cached.
        Cache->ProvideResources({id}, 0,
            [&](const ResourceBytes& found)
            {
                if (const Bytes* bytes = found.Find(id)) content = *bytes;
            });
        // Lets the queued read finish. It has to happen before the return, as the callback writes
        // to a local variable.
        Host.Frames();
        return content;
    }
    /// What became of which resource, since the last time.
    Texts TakeStates()
    {
        Texts states;
        for (const std::string& text : Host.TakeTexts())
            if (const auto at = text.find(R"("object":")"); text.find("kavs_resource_state") != text.npos)
                states.push_back(text.substr(at + 10, text.size() - at - 12));
        return states;
    }
    // Files of this one folder only; those in folders below it aren't listed.
    Texts FilesIn(const std::string& folder) { return Files->List("/data/files/kavs_cache" + folder); }

    // Declared first, so it is there before the other members and is destroyed after them, the
    // cache included.
    engine::TestHost Host;
    std::shared_ptr<platform::MemoryFiles> Files;
    native_bridge::TestConfig Config{{{"kavs_dev_analytics_enabled", 1}}};
    std::unique_ptr<CacheController> Cache;
    std::vector<bool> WasCached;
};

} // namespace

TEST_CASE("CacheController: what is cached is there in the next run, with its tag")
{
    const auto files = std::make_shared<platform::MemoryFiles>();
    {
        CacheRun run(files);
        run.Write("sub/page", {1, 2});
        // The write is only queued here: it counts as under way, but the resource isn't cached
        // until its result has run.
        CHECK(run.Cache->IsCachingResource("sub/page"));
        CHECK_FALSE(run.Cache->IsResourceCached("sub/page"));
        run.Host.Frames();
        CHECK(run.WasCached == std::vector{true});
        CHECK_FALSE(run.Cache->IsCachingResource("sub/page"));
        run.Write("sub/page", {3}, "newer");
        run.Write("other", {4}, "");
        run.Cache->CacheCoord({{"http://host.example"}});
        run.Host.Frames();
        CHECK(run.Read("sub/page") == Bytes{3});
        // The second write of the page finds a file in its place and so counts as an update.
        // Reading changes no state.
        CHECK(run.TakeStates() == Texts{R"(sub/page","state":"downloaded)", R"(sub/page","state":"updated)",
                                      R"(other","state":"downloaded)"});
    }
    // No frames are needed before the checks below, since the constructor fills the index and
    // reads the hosts itself.
    CacheRun run(files);
    CHECK(run.Cache->IsResourceCached("sub/page"));
    CHECK(run.Cache->ProvideResourcePath("sub/page") == "/data/files/kavs_cache/sub/page");
    CHECK(run.Cache->ETagOf("sub/page") == "newer");
    CHECK(run.Cache->CachedCoord().Cdns == persistence::Array<std::string>{"http://host.example"});
    CHECK(run.Read("other") == Bytes{4});

    run.Cache->ClearCachedResource("other");
    run.Host.Frames();
    CHECK_FALSE(run.Cache->ProvideResourcePath("other"));
    // The id has left the index, so no job is queued and the callback gets an empty result.
    CHECK_FALSE(run.Read("other"));
    // The page isn't in this list because it lies in "sub".
    CHECK(run.FilesIn("") == Texts{"coord", "migrated_to_binary.rsm"});
    CHECK(run.TakeStates() == Texts{R"(other","state":"invalidated)"});
}

TEST_CASE("CacheController: a damaged copy is never handed over, and goes")
{
    struct Case
    {
        std::string_view Name;
        // The file that is overwritten after a sound write: the content or the record beside it.
        const char* File;
        Bytes Content;
        bool IsFine;
    };
    Bytes metaWithoutCrc;
    // A record with default values has no check sum, so the last case expects its content to be
    // accepted unchecked.
    REQUIRE(persistence::SerializeContainer(CachedResourceMetaV2(), metaWithoutCrc));
    const Case cases[] = {
        {"a flipped byte", "page", {1, 3}, false},
        {"no content", "page", {}, false},
        {"no record beside it", "page.rsm", {}, false},
        {"a record that can't be read", "page.rsm", {7, 7}, false},
        {"a record from before checks", "page.rsm", metaWithoutCrc, true},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CacheRun run;
        run.Write("page", {1, 2});
        run.Host.Frames();
        // Write returns an error code, so false means success. It goes past the cache, whose index
        // still lists the page.
        REQUIRE_FALSE(run.Files->Write(std::filesystem::path("/data/files/kavs_cache") / c.File, c.Content));
        CHECK(run.Read("page") == (c.IsFine ? std::optional(Bytes{1, 2}) : std::nullopt));
        CHECK(run.Cache->IsResourceCached("page") == c.IsFine);
        // Three files are the page, its record and the migration marker; after a failed check only
        // the marker is left.
        CHECK(run.FilesIn("").size() == (c.IsFine ? 3 : 1));
    }
}

TEST_CASE("CacheController: ids that name no file of their own")
{
    // The last id is a safe path and fails only by its ending, which is that of files still being
    // written.
    const std::pair<std::string, std::string_view> cases[] = {
        {"", "Validate resource id failed - resourceId is null or empty"},
        {"page.rsm", "Resource can't have format .rsm"},
        {"coord", "Resource id cant be equal to coords filename: coord"},
        {"../page", "Resource id is no path in the cache"},
        {"/page", "Resource id is no path in the cache"},
        {"a//b", "Resource id is no path in the cache"},
        {"a/./b", "Resource id is no path in the cache"},
        {"a\\b", "Resource id is no path in the cache"},
        {"page.new~", "Resource id is no path in the cache"},
    };
    CacheRun run;
    run.Host.Frames();
    for (const auto& [id, message] : cases)
    {
        CAPTURE(id);
        run.Write(id, {1});
        // No frame has to run for this, as a refused id gets its answer inside the call.
        CHECK(run.WasCached.back() == false);
        CHECK_FALSE(run.Cache->IsResourceCached(id));
        run.Cache->ClearCachedResource(id);
        run.Cache->UpdateResourceExpirationSeconds(id, 1);
        // Four reports for four calls: the write, the question, the clearing and the new
        // expiration each validate the id.
        CHECK(run.Host.TakeErrors() == Texts(4, fmt::format("[KAVS] {}: {}", id, message)));
    }
    run.Host.Frames();
    CHECK(run.FilesIn("") == Texts{"migrated_to_binary.rsm"});
}

TEST_CASE("CacheController: what nobody has used for its time goes at the next start")
{
    const auto files = std::make_shared<platform::MemoryFiles>();
    {
        CacheRun run(files);
        // The limits lie on both sides of the 60 seconds that pass below: 60 has run out by then,
        // 61 has not.
        run.Write("short", {1}, "", 60);
        run.Write("sub/short", {1}, "", 60);
        run.Write("long", {1}, "", 61);
        run.Write("forever", {1});
        run.Write("prolonged", {1}, "", 60);
        // Zero means no expiry. This job is queued after the write, so it finds the record there.
        run.Cache->UpdateResourceExpirationSeconds("prolonged", 0);
        run.Host.Frames();
    }
    CacheRun run(files);
    run.Host.Frames(); // its clock begins anew
    run.Host.Time.Advance(60);
    // Expired resources are looked for only when a cache is made, so a new one plays the next
    // start at the later time.
    run.Cache = std::make_unique<CacheController>(core::RoutineRunner::Instance());
    // The index was filled before the expiry job ran, so the resource is still listed for now.
    CHECK(run.Cache->IsResourceCached("short"));
    run.Host.Frames();
    CHECK_FALSE(run.Cache->IsResourceCached("short"));
    CHECK(run.FilesIn("") == Texts{"forever", "forever.rsm", "long", "long.rsm", "migrated_to_binary.rsm",
                                 "prolonged", "prolonged.rsm"});
    // Resources in folders below are left alone: DeleteExpired lists only the top folder, so
    // "sub/short" and its record stay.
    CHECK(run.FilesIn("/sub").size() == 2);
    CHECK(run.TakeStates() == Texts{R"(short","state":"deleted_expired)"});
}

TEST_CASE("CacheController: a slow disk doesn't hold up the one who waits")
{
    CacheRun run;
    run.Write("page", {1});
    run.Host.Frames();

    auto& outstanding = run.Host.Running.Outstanding();
    // Work is numbered in the order in which it begins, so the read below gets the number after
    // this one.
    const std::uint64_t reading = outstanding.Begin("The one before")->Number() + 1;
    // Reports no fault. It serves as a hook that is called when the read job stores the new last
    // access, and there holds that job back for 2 seconds.
    run.Files->SetFault(
        [&](auto, const auto&)
        {
            outstanding.Hold(reading, 2);
            return std::error_code();
        });
    std::vector<std::size_t> found;
    run.Cache->ProvideResources(
        {"page"}, 1, [&](const ResourceBytes& bytes) { found.push_back(bytes.Count()); });
    run.Host.Run(0.9);
    CHECK(found.empty());
    // At 1.1 seconds the limit of 1 has passed, and the caller gets an answer without the page.
    run.Host.Run(0.2);
    CHECK(found == std::vector<std::size_t>{0});
    // The read is done by now, but its late result must not call the callback a second time.
    run.Host.Run(2);
    CHECK(found.size() == 1);
}

TEST_CASE("CacheController: whenever the program ends, the next run finds whole resources")
{
    // Each round lets the disk take one more change before it stops, so the cut moves step by step
    // through the second write.
    for (int changes = 0; changes < 12; ++changes)
    {
        CAPTURE(changes);
        const auto files = std::make_shared<platform::MemoryFiles>();
        {
            CacheRun run(files);
            run.Write("page", Bytes(100, 1));
            run.Host.Frames();
            files->StopAfter(changes);
            run.Write("page", Bytes(100, 2), "newer");
            run.Host.Frames();
            // Errors are expected once the disk has stopped; which ones doesn't matter here.
            run.Host.TakeErrors();
        }
        files->Restart();
        CacheRun run(files);
        const std::string tag = run.Cache->ETagOf("page");
        // Tag and content must belong together. If the cut fell between the two renames, new
        // content lies beside the old record; the check sums differ, so the read gives nothing and
        // both files go.
        if (const auto content = run.Read("page"))
            CHECK(*content == Bytes(100, tag == "newer" ? 2 : 1));
        else
            CHECK(run.FilesIn("") == Texts{"migrated_to_binary.rsm"});
        // Half-written files are removed while the constructor lists the resources.
        for (const std::string& file : run.FilesIn(""))
            CHECK_FALSE(file.ends_with(platform::EndingBeside));
    }
}

TEST_CASE("CacheController: what can't be written leaves the older copy")
{
    CacheRun run;
    run.Write("page", {1});
    run.Host.Frames();
    // Only writes fail; renames and removals go on working. The new copy fails at its first step,
    // before anything takes the place of the older files.
    run.Files->SetFault(
        [](platform::MemoryFiles::Change change, const auto&) -> std::error_code
        {
            if (change != platform::MemoryFiles::Change::Write) return {};
            return std::make_error_code(std::errc::no_space_on_device);
        });
    run.Write("page", {2}, "newer");
    run.Write("other", {3});
    run.Host.Frames();
    CHECK(run.WasCached == std::vector{true, false, false});
    CHECK_FALSE(run.Cache->IsResourceCached("other"));
    // Only the resource without an older copy gets this state. For the page no change is noted,
    // because its older copy is still there.
    CHECK(run.TakeStates().back() == R"(other","state":"deleted_cache_failed)");
    CHECK(run.Host.TakeErrors() ==
          Texts{"[KAVS] page: No space left on device", "[KAVS] other: No space left on device"});

    // Reading stores the new last access, so the disk has to take writes again.
    run.Files->SetFault({});
    CHECK(run.Cache->ETagOf("page") == "tag");
    CHECK(run.Read("page") == Bytes{1});
    CHECK(run.FilesIn("") == Texts{"migrated_to_binary.rsm", "page", "page.rsm"});
}

TEST_CASE("CacheController: the records of older versions are taken over once")
{
    const auto files = std::make_shared<platform::MemoryFiles>();
    const auto write = [&](const char* name, std::string_view text)
    {
        REQUIRE_FALSE(files->Write(
            std::filesystem::path("/data/files/kavs_cache") / name, Bytes(text.begin(), text.end())));
    };
    REQUIRE_FALSE(platform::MakeFolders(*files, "/data/files/kavs_cache/sub"));
    write("sub/page", "x");
    // This old record has no check sum, so the content is accepted unchecked. Its 5 seconds play
    // no part, as expiry doesn't look into folders.
    write(
        "sub/page.rsm", R"({"ETag":"old","ExpirationSeconds":5,"LastAccessTimeUtc":"02/09/2026 04:31:06"})");
    write("damaged", "x");
    write("damaged.rsm", "{");
    write("coord", R"({"cdn":["http://host.example"]})");
    {
        CacheRun run(files);
        CHECK(run.Cache->ETagOf("sub/page") == "old");
        CHECK(run.Cache->CachedCoord().Cdns.size() == 1);
        CHECK(run.Read("sub/page") == Bytes{'x'});
        CHECK_FALSE(files->IsFile("/data/files/kavs_cache/damaged.rsm"));
        // One error, from the migration. That the resource then has no record isn't reported when
        // the index is filled.
        CHECK(run.Host.TakeErrors() == Texts{"[KAVS] damaged: Incorrect meta: damaged.rsm. Meta: {"});
    }
    // An old record that turns up after the migration isn't converted any more, because the marker
    // is there. It counts as unreadable: no tag, and the read removes the resource.
    write("sub/page.rsm", "{}");
    CacheRun run(files);
    CHECK(run.Cache->ETagOf("sub/page") == "");
    CHECK_FALSE(run.Read("sub/page"));
}

} // namespace net
