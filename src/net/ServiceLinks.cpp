/*
 * Looks a service's link up in a settings asset and puts the server's address, kept in the current
 * Host's state, in front of links that ask for it; set the address before the first such lookup.
 */
#include "net/ServiceLinks.h"

#include "engine/Assets.h"
#include "engine/Host.h"

#include <nlohmann/json.hpp>

namespace net
{

namespace
{

constexpr std::string_view AddressPlace = "{services}";

struct ServiceAddress
{
    std::string Text;
};

} // namespace

void ServiceLinks::SetAddress(std::string address)
{
    engine::Host::Current().State<ServiceAddress>().Text = std::move(address);
}

std::string ServiceLinks::Find(std::string_view service)
{
    // The asset is read and parsed anew at each call; at() throws for an unknown name.
    std::string link =
        nlohmann::json::parse(engine::ReadAsset("settings/services.json")).at(std::string(service));
    // Only a placeholder at the very beginning counts: "{services}/news" becomes the address
    // followed by "/news".
    if (link.starts_with(AddressPlace))
        link.replace(0, AddressPlace.size(), engine::Host::Current().State<ServiceAddress>().Text);
    return link;
}

} // namespace net
