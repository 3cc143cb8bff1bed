#include "modules/common/PackageStore.h"

#include "engine/TestHost.h"
#include "persistence/records/Json.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

namespace modules::common
{

namespace
{

struct TestVersion
{
    std::string Number;

    std::string Version() const { return Number; }

    using Fields = std::tuple<persistence::Member<&TestVersion::Number>>;
};

struct TestPackagesRecord
{
    persistence::Dictionary<std::string, TestVersion> InUse, Waiting;

    using Fields = std::tuple<persistence::Member<&TestPackagesRecord::InUse>,
        persistence::Member<&TestPackagesRecord::Waiting>>;
};

/// A module whose packages come and go at random, while its disk and the program fail.
class PackageStoreRun
{
public:
    explicit PackageStoreRun(std::uint64_t seed) : m_chance(seed)
    {
        platform::SetFiles(m_disk);
        platform::Application::Current().SetDataFolder("/data");
        Begin();
    }

    void DoSomething()
    {
        const std::string name = Names[m_chance.Index(Names.size())];
        m_mustBeThere.clear();
        for (const std::string& other : Names)
            if (m_store->IsThere(other)) m_mustBeThere.insert(other);
        switch (m_chance.Index(12))
        {
        case 0:
            return m_store->ApplyUpdates();
        case 1:
            return m_store->ApplyUpdates({name});
        case 2:
            m_mustBeThere.erase(name);
            return m_store->Remove(name);
        case 3:
            if (m_store->IsWaiting(name)) m_store->RemoveWaiting(name);
            return;
        case 4:
            std::erase_if(m_mustBeThere, [&](const std::string& other) { return other != name; });
            return m_store->RemoveUnused({name});
        case 5:
            return m_store->RemoveStrayFiles();
        case 6:
            m_disk->SetFault(
                [this, isFaulty = m_chance.Index(2) == 0](auto, const auto&)
                {
                    const bool fails = isFaulty && m_chance.Index(4) == 0;
                    return fails ? std::make_error_code(std::errc::io_error) : std::error_code();
                });
            return;
        case 7:
            return m_disk->StopAfter(int(m_chance.Index(8)));
        case 8:
            if (m_disk->HasStopped()) m_mustBeThere.clear(); // it may have been about to go
            return Begin();
        default:
            return Download(name, {std::to_string(m_chance.Index(4))});
        }
    }

    /// What is taken for a version, and isn't it, or was forgotten.
    std::string FindMistaken() const
    {
        if (m_disk->HasStopped()) return {};
        for (const std::string& name : m_mustBeThere)
            if (!m_store->IsThere(name)) return name + " is forgotten";
        for (const std::string& name : Names)
            for (const std::string number : {"0", "1", "2", "3"})
            {
                const bool isInUse = m_store->GetVersion(name) == number;
                if (!isInUse && !m_store->HasVersion(name, number)) continue;

                platform::Bytes content;
                m_disk->Read(isInUse ? m_store->GetPath(name) : m_store->GetPath(name, {number}), content);
                if (content != ContentOf(name, number)) return name + " isn't " + number;
            }
        return {};
    }

private:
    using Store = PackageStore<TestVersion>;

    static platform::Bytes ContentOf(const std::string& name, const std::string& number)
    {
        const std::string text = name + " " + number;
        return {text.begin(), text.end()};
    }

    void Begin()
    {
        m_store.reset();
        m_disk->SetFault(nullptr);
        m_disk->Restart();
        platform::Bytes stored;
        TestPackagesRecord record;
        if (!m_disk->Read(RecordPath, stored))
            REQUIRE(persistence::FromJson(std::string(stored.begin(), stored.end()), record));
        m_store.emplace("module", Store::Versions{record.InUse, record.Waiting},
            Store::Keeper{.Save = [this](const Store::Versions& versions) { return Save(versions); },
                .Report = [](Store::Fault, const std::string&, const std::error_code&) {}});
    }

    bool Save(const Store::Versions& versions)
    {
        const std::string text = persistence::ToJson(TestPackagesRecord{versions.InUse, versions.Waiting});
        return !platform::ReplaceFileQuickly(*m_disk, RecordPath, platform::Bytes(text.begin(), text.end()));
    }

    void Download(const std::string& name, const TestVersion& version)
    {
        const auto path = m_store->GetPath(name, version);
        if (platform::MakeFolders(*m_disk, path.parent_path())) return;
        const bool hasCome = !platform::ReplaceFileQuickly(*m_disk, path, ContentOf(name, version.Number));
        if (hasCome) m_store->Take(name, version, m_chance.Index(5) > 0, m_chance.Index(2) == 0);
    }

    static inline const std::vector<std::string> Names{"a", "folder/b"};
    static constexpr const char* RecordPath = "/record";

    engine::TestHost m_host;
    engine::Random m_chance;
    std::shared_ptr<platform::MemoryFiles> m_disk = std::make_shared<platform::MemoryFiles>();
    std::optional<Store> m_store;
    std::set<std::string> m_mustBeThere; ///< after the last change
};

} // namespace

TEST_CASE("PackageStore: whatever fails, a package is the version that it is taken for")
{
    constexpr int Seeds = 50; // a change of the store deserves thousands
    for (int seed = 0; seed < Seeds; ++seed)
    {
        PackageStoreRun run(std::uint64_t(seed) + 1);
        std::string mistaken;
        for (int step = 0; step < 300 && mistaken.empty(); ++step)
        {
            run.DoSomething();
            mistaken = run.FindMistaken();
        }
        CAPTURE(seed);
        CHECK(mistaken == "");
    }
}

} // namespace modules::common
