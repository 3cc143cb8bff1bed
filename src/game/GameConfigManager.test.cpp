#include "game/GameConfigManager.h"

#include "net/kavs/KavsRun.h"
#include "persistence/records/Container.h"

namespace game
{

using namespace services;

TEST_CASE("GameConfigManager: the first usable configuration counts, else the default")
{
    const auto stored = [](const game::GameConfig& config)
    {
        platform::Bytes bytes;
        REQUIRE(persistence::SerializeContainer(config, bytes));
        return std::string(bytes.begin(), bytes.end());
    };
    struct Case
    {
        std::string_view Name;
        std::string Resource;
        int UserOffer;
        std::string_view Reason;
    };
    const Case cases[] = {
        {"the service's own", "", 1, ""},
        {"another one", stored({game::CubeConfig{.UserOffer = -50}}), -50, ""},
        {"a value out of its range", stored({game::CubeConfig{.UserOffer = -51}}), 1, "invalid_value"},
        {"limits that cross", stored({game::CubeConfig{.BotOfferMin = 31, .UserOffer = 7}}), 1,
            "invalid_value"},
        {"no configuration at all", "{}", 1, "parse_error"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        net::KavsRun run;
        const profile::ExtendedParams params(run.Config);
        if (!c.Resource.empty()) run.All.Kavs.SetResource(params.GameConfigId(), c.Resource);
        game::GameConfigManager manager(params, *run.Provider);
        run.Host.Run(1);
        CHECK(manager.Cube().UserOffer == c.UserOffer);
        CHECK(run.Provider->IsResourceCached(params.GameConfigId()) == c.Reason.empty());
        for (const std::string& report : run.Host.TakeTexts())
            CHECK(report.find(c.Reason) != report.npos);
    }

    net::KavsRun run;
    const profile::ExtendedParams params(run.Config);
    run.All.Kavs.SetResource(params.GameConfigId(), stored({game::CubeConfig{.UserOffer = 2}}));
    run.SetFault("content", {Fault::Kind::Delay, 2});
    game::GameConfigManager manager(params, *run.Provider);
    CHECK(manager.Cube().UserOffer == 1);
    run.Host.Run(3);
    CHECK(manager.Cube().UserOffer == 1);

    manager.UseConfig({game::CubeConfig{.UserOffer = 3}});
    CHECK(manager.Cube().UserOffer == 3);
    manager.UseDefaultConfig();
    CHECK(manager.Cube().UserOffer == 1);
}

} // namespace game
