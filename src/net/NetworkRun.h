#pragma once

#include "native_bridge/TestConfig.h"
#include "native_bridge/VellAppController.h"
#include "net/vnetwork/VNetwork.h"
#include "platform/TestServer.h"
#include "platform/phone/PhoneRun.h"

namespace net
{

struct WithTestServer
{
    platform::TestServer Server;
};

/// For tests: a program with a network client and a web server that it talks to, on a disk in memory. The
/// server comes first: it waits for its clients to go.
struct NetworkRun : WithTestServer, platform::PhoneRun
{
    explicit NetworkRun(nlohmann::json config = nullptr) : Config(std::move(config)) {}

    /// What the log has got since, of analytics from the event's name on.
    std::vector<std::string> TakeReports()
    {
        std::vector<std::string> reports = Host.TakeTexts();
        for (std::string& report : reports)
            if (report.starts_with("[analytics] ")) report.erase(0, 12);
        return reports;
    }

    native_bridge::VellAppController App;
    native_bridge::TestConfig Config;
};

} // namespace net
