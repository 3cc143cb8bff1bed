#pragma once

#include "services/DailyService.h"
#include "services/EventsService.h"
#include "services/KavsService.h"
#include "services/StandIn.h"

namespace services
{

/// All services that the program talks to.
struct Services
{
    explicit Services(int port = 0) : Server(port)
    {
        Server.Add(Daily);
        Server.Add(Events);
        Server.Add(Kavs);
    }

    DailyService Daily;
    EventsService Events;
    KavsService Kavs;
    StandIn Server;
};

/// Tells the running host where its services are. Without an address they start here.
void StartServices(const std::string& address);

/// Those that have started here, or null.
Services* FindServices();

} // namespace services
