#include "core/ApplicationUtils.h"

#include "engine/TestHost.h"
#include "platform/Application.h"
#include "platform/JavaBridge.h"

namespace core
{

namespace
{

/// Notes all calls, and answers each with itself.
struct ApplicationTestJava : platform::IJavaClass, std::enable_shared_from_this<ApplicationTestJava>
{
    platform::JavaValue Call(std::string_view method, const platform::JavaArguments& arguments) override
    {
        // Only the name and the number of arguments are kept, so the tests don't notice a wrong
        // value.
        Calls += fmt::format("{}/{} ", method, arguments.size());
        // This needs an owning shared_ptr, which is why the test creates the object with
        // make_shared.
        return shared_from_this();
    }
    platform::JavaValue Get(std::string_view field) override
    {
        Calls += fmt::format("{} ", field);
        return shared_from_this();
    }
    // Leaves no trace in Calls, so the text and the exception that TestCrash makes don't show up
    // in the expected string.
    platform::JavaObject Make(const platform::JavaArguments&) override { return shared_from_this(); }

    std::string Calls;
};

struct ApplicationTestPhone : platform::IJavaHost
{
    explicit ApplicationTestPhone(std::shared_ptr<ApplicationTestJava> java) : Java(std::move(java)) {}
    std::shared_ptr<platform::IJavaClass> FindClass(std::string_view) override { return Java; }

    std::shared_ptr<ApplicationTestJava> Java;
};

} // namespace

TEST_CASE("ApplicationUtils: versions, 1 where the second is the higher one")
{
    struct Case
    {
        std::string_view First, Second;
        int Expected;
    };
    // Parts are compared as numbers, so 10 is above 2. The first part that is no number ends it:
    // "a.9" and "b.1" are equal, and their 9 and 1 are not looked at.
    const Case cases[] = {
        {"1.2.3", "1.10.0", 1},
        {"2.0", "1.9.9", -1},
        {"1.2", "1.2.0", 0},
        {"1.2", "1.2.0.1", 1},
        {"", "1.0", 1},
        {"1.0", "", -1},
        {"", "", 0},
        {"1.a", "1.2", 1},
        {"1.2", "1.a", -1},
        {"a.9", "b.1", 0},
        {"1..2", "1.0.2", 1},
        {"1.", "1", 1},
        {"1.4294967296", "1.0", 1},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.First);
        CAPTURE(c.Second);
        CHECK(ApplicationUtils::CompareVersions(c.First, c.Second) == c.Expected);
    }
}

TEST_CASE("ApplicationUtils: each kind of file has its folder, and one that can't be made is told")
{
    engine::TestHost test;
    // Has to come before SetDataFolder, as it checks that there is no folder without it.
    CHECK_THROWS(ApplicationUtils::SaveDirectory());
    platform::Application::Current().SetDataFolder("/data/app");
    CHECK(ApplicationUtils::SaveDirectory() == "/data/app/files/save");
    CHECK(ApplicationUtils::OpsSaveDirectory() == "/data/app/files/save/ops");
    CHECK(ApplicationUtils::OpsResources() == "/data/app/VellmontData/resources/ops");

    std::string error;
    // A folder that already exists counts as success.
    CHECK(ApplicationUtils::CreateDirectory("/tmp", error));
    CHECK(error.empty());
    // /dev/null is no folder, so nothing can be made below it.
    CHECK_FALSE(ApplicationUtils::CreateDirectory("/dev/null/below", error));
    CHECK_FALSE(error.empty());
}

TEST_CASE("ApplicationUtils: checksums")
{
    const std::uint8_t bytes[] = {200, 100};
    CHECK(ApplicationUtils::CalculateChecksum(platform::BytesView(bytes)) == 44);
    CHECK(ApplicationUtils::CalculateChecksum(platform::BytesView()) == 0);
    // The first letter gives the byte E4, the second, 0x00010001, two bytes of 1. The order of the
    // bytes doesn't matter to a sum.
    CHECK(ApplicationUtils::CalculateChecksum("ä\U00010001") == 0xE4 + 2);
}

TEST_CASE("ApplicationUtils: what the phone is asked for")
{
    engine::TestHost test;
    // Has to run before Connect, while there is no Java to call.
    CHECK_THROWS_AS(ApplicationUtils::GoToBackground(), platform::JavaException);
    const auto java = std::make_shared<ApplicationTestJava>();
    platform::JavaBridge::Connect(std::make_unique<ApplicationTestPhone>(java));
    ApplicationUtils::GoToBackground();
    // The exchange also empties the record, so that the next check sees the calls of TestCrash
    // alone.
    CHECK(std::exchange(java->Calls, {}) == "currentActivity moveTaskToBack/1 ");
    ApplicationUtils::TestCrash();
    CHECK(java->Calls == "getMainLooper/0 getThread/0 getUncaughtExceptionHandler/0 uncaughtException/2 ");
}

} // namespace core
