#pragma once

#include "net/kavs/KAVSRecords.h"
#include "services/IService.h"

#include <mutex>

namespace services
{

/// The service for remote resources with its hosts.
class KavsService final : public IService
{
public:
    /// With the resources of `assets/services/kavs`, whose ids are their paths there.
    KavsService();

    std::string Name() const override { return "kavs"; }
    Reply Answer(const Request& request) override;

    /// At any time, and the program learns of it when it asks the next time.
    void SetResource(const std::string& id, std::string content);

private:
    net::ResourcesResponseModelV2 Content(const net::ResourcesRequest& request) const;

    std::mutex m_mutex;
    std::map<std::string, std::string> m_resources;
};

} // namespace services
