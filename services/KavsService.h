#pragma once

#include "net/kavs/KAVSRecords.h"
#include "services/StandIn.h"

namespace services
{

/// The service for remote resources with its hosts.
class KavsService
{
public:
    /// With the resources of `assets/services/kavs`, whose ids are their paths there.
    KavsService();

    void ServeAt(StandIn& standIn);

    /// At any time, and the program learns of it when it asks the next time.
    void SetResource(const std::string& id, std::string content);

private:
    Reply Answer(const Request& request);
    net::CoordResponseModelV2 Coord(bool hasHosts) const;
    net::ResourcesResponseModelV2 Content(const net::ResourcesRequest& request) const;

    std::string m_url;
    std::mutex m_mutex;
    std::map<std::string, std::string> m_resources;
};

} // namespace services
