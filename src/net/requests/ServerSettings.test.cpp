#include "net/requests/ServerSettings.h"

#include "engine/TestHost.h"

namespace net
{

TEST_CASE("ServerSettings: links are found by their modules")
{
    struct TestLink final : BaseServerLink
    {
        std::string_view ModuleName() const override { return "Test"; }
        std::string GetLink() const override { return "https://test.example/"; }
        int GetTimeout() const override { return 5; }
        std::optional<std::vector<int>> GetRequestDelays() const override { return std::vector{1, 2}; }
    };
    struct OtherLink : BaseServerLink
    {
    };
    engine::TestHost test;
    CHECK(ServerSettings::GetTimeout("Test") == -1);
    ServerSettings::Init({std::make_shared<TestLink>()});
    CHECK(ServerSettings::GetLink("Test") == "https://test.example/");
    CHECK(ServerSettings::GetTimeout("Test") == 5);
    CHECK(ServerSettings::GetRequestDelays("Test") == std::vector{1, 2});
    CHECK(ServerSettings::GetLinkObject<TestLink>("Test")->GetTimeout() == 5);
    CHECK_THROWS_AS(ServerSettings::GetLinkObject<OtherLink>("Test"), std::bad_cast);
    CHECK_FALSE(ServerSettings::GetLink("test"));
    CHECK_FALSE(ServerSettings::GetRequestDelays("test"));
    CHECK_FALSE(ServerSettings::GetLinkObject<TestLink>("test"));
}

} // namespace net
