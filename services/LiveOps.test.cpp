#include "services/LiveOpsRun.h"

#include <doctest/doctest.h>

namespace services
{

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: an event comes with its packages, and again from the disk alone")
{
    int requests = 0;
    All.Server.SetFaults(
        [&](const Request&)
        {
            ++requests;
            return Fault();
        });
    StartEvent();
    Begin();
    CHECK(IsReady());
    CHECK(State() == "Started");
    CHECK(requests == 6); // the list, the mirrors, four packages
    CHECK(All.LiveOps.LastQuery()["ab"] == "a&b");
    CHECK(LiveOpsLocalization::GetEventTitle().empty()); // there are no languages here

    SeeBanner();
    requests = 0;
    Begin();
    CHECK(IsReady());
    CHECK(requests == 1);
    CHECK(All.LiveOps.LastQuery()["cached"] == std::to_string(Event().Id()));
}

} // namespace services
