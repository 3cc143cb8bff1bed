#include "native_bridge/VellConfig.h"

#include "native_bridge/VellInitializationException.h"
#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

namespace
{

struct ConfigTest : platform::PhoneRun
{
    explicit ConfigTest(double startAfter = 0)
    {
        Phone->Replace("VConfigReceived", {});
        Ready = Config.Initialized().Subscribe([this](auto&) { Heard += "ready "; });
        Updated = Config.ConfigUpdated().Subscribe([this] { Heard += "updated "; });
        Host.Run(startAfter);
        Config.Initialize();
    }

    void Receive(const nlohmann::json& document)
    {
        Phone->Send("VConfigReceived",
            nlohmann::json{{"config", document.is_string() ? document.get<std::string>() : document.dump()}}
                .dump());
        Host.Frames();
    }
    std::string HeardAfter(double seconds)
    {
        Host.Run(seconds);
        return std::exchange(Heard, {});
    }

    VellConfig Config;
    std::string Heard;
    engine::Subscription Ready, Updated;
};

const std::string TestVersion(platform::Application::Version);

} // namespace

TEST_CASE("VellConfig: when it is ready, and for whom")
{
    struct Case
    {
        std::string_view Name;
        double Start; ///< when the player has answered about consent
        double Arrival;
        nlohmann::json Document;
        double Ready;
        std::string_view Heard;
    };
    const Case cases[] = {
        {"made for this version", 0, 0.5, {{"config_app_version", TestVersion}}, 0.5, "ready updated "},
        {"made for another version", 0, 1, {{"config_app_version", "0.1"}}, 3, "ready updated "},
        {"made for any version", 0, 1, nlohmann::json::object(), 3, "ready updated "},
        {"made for any version, late", 2, 4, nlohmann::json::object(), 4, "ready updated "},
        {"no document", 0, 0, "", 3, "ready "},
        {"no document, after a long question", 10, 0, "", 13, "ready "},
        {"damaged", 0, 1, "{\"bot_version\":", 3, "ready "},
        {"no object", 0, 1, "[]", 3, "ready "},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        ConfigTest test(c.Start);
        if (c.Arrival > c.Start) test.Host.Run(c.Arrival - c.Start);
        test.Receive(c.Document);
        const double now = std::max(c.Start, c.Arrival);
        if (c.Ready > now)
        {
            CHECK(test.HeardAfter(c.Ready - now - 0.1).empty());
            CHECK_THROWS_AS(test.Config.GetConfigValue("bot_version", 7), VellInitializationException);
        }
        CHECK(test.HeardAfter(0.2) == c.Heard);
        CHECK(test.Config.IsConfigLoaded() == (c.Heard != "ready "));
        CHECK(test.HeardAfter(10).empty());
        CHECK(test.Config.GetConfigValue("bot_version", 7) == 7);
    }
}

TEST_CASE("VellConfig: the latest document that can be read is in force")
{
    ConfigTest test;
    test.Host.Run(4);
    test.Heard.clear();
    test.Host.TakeTexts();
    test.Receive({{"bot_version", 3}, {"name", "x"}});
    CHECK(std::exchange(test.Heard, {}) == "updated ");
    test.Receive("[]");
    test.Receive("");
    test.Receive(R"({"bot_version":)" + std::string(200'000, '[') + std::string(200'000, ']') + "}");
    CHECK(test.Heard.empty());
    CHECK(test.Config.GetConfigValue("bot_version", 7) == 3);
    CHECK(test.Config.GetConfigValue("Bot_version", 7) == 7);
    CHECK(test.Config.GetConfigValue("name", 7) == 7);
    CHECK(test.Host.TakeTexts().size() == 4);

    test.Receive({{"name", "y"}});
    CHECK(test.Heard == "updated ");
    CHECK(test.Config.GetConfigValue("bot_version", 7) == 7);
    CHECK(test.Config.GetConfigValue<std::string>("name", {}) == "y");
}

} // namespace native_bridge
