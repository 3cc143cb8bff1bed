#pragma once

#include "engine/Assets.h"
#include "services/AwardsService.h"
#include "services/DailyService.h"
#include "services/EventsService.h"
#include "services/KavsService.h"
#include "services/LiveOpsService.h"
#include "services/ProfileService.h"
#include "services/StandIn.h"
#include "services/TournamentsService.h"

namespace services
{

/// All services that the program talks to.
struct Services
{
    explicit Services(int port = 0) : Server(port)
    {
        Server.Add(Awards);
        Server.Add(Daily);
        Server.Add(Events);
        Server.Add(Kavs);
        Server.Add(LiveOps);
        Server.Add(Profile);
        Server.Add(Tournaments);
        Kavs.SetResource("packages/tournament", engine::ReadAsset("packages/tournament.bundle"));
    }

    ProfileService Profile;
    AwardsService Awards{Profile};
    DailyService Daily;
    EventsService Events;
    KavsService Kavs;
    LiveOpsService LiveOps;
    TournamentsService Tournaments;
    StandIn Server;
};

/// Tells the running host where its services are. Without an address they start here.
void StartServices(const std::string& address);

/// Those that have started here, or null.
Services* FindServices();

} // namespace services
