#include "services/Services.h"

#include "engine/Host.h"
#include "net/ServiceLinks.h"

namespace services
{

namespace
{

struct ServicesHere
{
    std::unique_ptr<Services> Running;
};

} // namespace

void StartServices(const std::string& address)
{
    engine::Host& host = engine::Host::Current();
    auto& running = host.State<ServicesHere>().Running;
    if (address.empty()) host.Guard([&] { running = std::make_unique<Services>(); }); // or play without them
    net::ServiceLinks::SetAddress(running ? running->Server.Url() : address);
}

Services* FindServices()
{
    return engine::Host::Current().State<ServicesHere>().Running.get();
}

} // namespace services
