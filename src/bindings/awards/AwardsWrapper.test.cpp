#include "core/di/ProjectContext.h"
#include "modules/awards/AwardsManager.h"
#include "run/DataFolder.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"

#include <doctest/doctest.h>

namespace bindings
{

using modules::awards::AwardsManager;

TEST_CASE("AwardsWrapper: all devices of a player have the same awards, until the data are removed")
{
    services::Services services;
    const run::TemporaryFolder phone, tablet;
    shell::Options options{.SkipsLessons = true, .Services = services.Server.Url()};
    const std::uint32_t medal = services::AwardId(
        services::AwardGiver::Tournaments, services::WeekOf(engine::VirtualClock::DefaultStart));
    options.Data = phone.Path();
    {
        run::HeadlessGame game(options);
        game.Run(3);
        core::Need<AwardsManager>().ClaimAward({.AwardId = medal, .Type = modules::awards::AwardType::Event});
        game.Run(1);
    }
    std::filesystem::create_directories(tablet.Path());
    std::filesystem::copy(phone.Path() / "phone.json", tablet.Path());
    options.Data = tablet.Path();
    run::HeadlessGame game(options);
    game.Run(3);
    CHECK(core::Need<AwardsManager>().GetEventsAwards().size() == 1);

    game.Native("VDeleteUserData", "{}");
    game.Run(6);
    CHECK(core::Need<AwardsManager>().GetEventsAwards().empty());
}

} // namespace bindings
