#include "bindings/daily_challenge/DailyChallengeLevelsManager.h"

#include "core/ApplicationUtils.h"
#include "engine/TestHost.h"
#include "net/qpx/PackQpx.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

namespace bindings
{

namespace
{

struct DailyLevels
{
    DailyLevels()
    {
        platform::SetFiles(Files);
        platform::Application::Current().SetDataFolder("/data");
    }

    /// Replaces the copied list of January.
    void Store(const std::string& name, const std::string& text)
    {
        Files->Write("/list.csv", {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
        net::QpxContentData content;
        content.categories.push_back({"", 1});
        content.resources.push_back({name, "/list.csv"});
        platform::Bytes package;
        REQUIRE(net::PackQpx(*Files, "/", content, package));
        Store(package);
    }
    void Store(const platform::Bytes& package)
    {
        const auto folder = core::ApplicationUtils::OpsResources() / "DC";
        REQUIRE_FALSE(platform::MakeFolders(*Files, folder));
        REQUIRE_FALSE(Files->Write(folder / "1_2022.qpx", package));
    }

    std::shared_ptr<platform::MemoryFiles> Files = std::make_shared<platform::MemoryFiles>();
    engine::TestHost Host;
};

} // namespace

TEST_CASE_FIXTURE(DailyLevels, "Daily levels: every day of the year has one of its own")
{
    constexpr std::array<int, 12> Days{31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    std::set<std::int32_t> levels;
    for (int month = 1; month <= 12; ++month)
        for (int day = 1; day <= Days[std::size_t(month - 1)]; ++day)
            levels.insert(DailyChallengeLevelsManager::LevelFor(month, day));
    CHECK(levels.size() == 366);
    CHECK(*levels.begin() > 1200); // those below are for events

    const std::int32_t first = DailyChallengeLevelsManager::LevelFor(1, 1);
    DailyChallengeLevelsManager::DownloadAllLevels();
    CHECK(DailyChallengeLevelsManager::LevelFor(1, 1) == first);
    CHECK(DailyChallengeLevelsManager::LevelFor(2, 30) == 1);
}

TEST_CASE_FIXTURE(DailyLevels,
    "Daily levels: a list once copied stays; of a damaged one, the program's own takes the place")
{
    const std::int32_t own = DailyChallengeLevelsManager::LevelFor(1, 1);
    std::string list = "day,level\n1,5001\n1,5002\n40,7\nx,8";
    for (int day = 5; day <= 31; ++day)
        list += "\n" + std::to_string(day) + ",6000";
    const auto reports = [this]
    {
        std::string all;
        for (const std::string& text : Host.TakeTexts())
            all += text;
        return all;
    };

    Store("Levels", list);
    DailyChallengeLevelsManager::DownloadAllLevels();
    CHECK(DailyChallengeLevelsManager::LevelFor(1, 1) == 5001);
    CHECK(reports().find("invalid row") != std::string::npos);
    CHECK(DailyChallengeLevelsManager::LevelFor(1, 2) == 1);
    CHECK(DailyChallengeLevelsManager::LevelFor(1, 31) == 6000);

    const std::tuple<const char*, std::string, const char*> cases[] = {
        {"Levels", list + ",3", "width"},
        {"Levels", "day,level\n1,5001", "height"},
        {"Others", list, "failed extract bytes from qpx"},
    };
    for (const auto& [name, text, reported] : cases)
    {
        CAPTURE(reported);
        Store(name, text);
        reports();
        CHECK(DailyChallengeLevelsManager::LevelFor(1, 1) == own);
        CHECK(reports().find(reported) != std::string::npos);
    }
    Store(platform::Bytes{1, 2, 3});
    CHECK(DailyChallengeLevelsManager::LevelFor(1, 1) == own);
}

} // namespace bindings
