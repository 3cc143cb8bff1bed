#pragma once

#include "native_bridge/TestConfig.h"
#include "native_bridge/VellAppController.h"
#include "net/vnetwork/VNetwork.h"
#include "platform/LocalServer.h"
#include "platform/phone/PhoneRun.h"

namespace net
{

/// For tests: a program with what a network client needs, on a disk in memory.
struct NetworkRun : platform::PhoneRun
{
    explicit NetworkRun(nlohmann::json config = nullptr,
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>())
        : PhoneRun({}, std::move(files)), Config(std::move(config))
    {
    }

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
