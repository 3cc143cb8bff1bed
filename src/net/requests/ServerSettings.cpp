#include "net/requests/ServerSettings.h"

#include "engine/Host.h"

namespace net
{

namespace
{

struct ServerLinks
{
    std::vector<std::shared_ptr<const BaseServerLink>> Links;
};

} // namespace

void ServerSettings::Init(std::vector<std::shared_ptr<const BaseServerLink>> links)
{
    engine::Host::Current().State<ServerLinks>().Links = std::move(links);
}

const BaseServerLink* ServerSettings::FindLink(std::string_view moduleName)
{
    for (const auto& link : engine::Host::Current().State<ServerLinks>().Links)
        if (link->ModuleName() == moduleName) return link.get();
    return nullptr;
}

std::optional<std::string> ServerSettings::GetLink(std::string_view moduleName)
{
    const BaseServerLink* link = FindLink(moduleName);
    return link ? std::optional(link->GetLink()) : std::nullopt;
}

int ServerSettings::GetTimeout(std::string_view moduleName)
{
    const BaseServerLink* link = FindLink(moduleName);
    return link ? link->GetTimeout() : -1;
}

std::optional<std::vector<int>> ServerSettings::GetRequestDelays(std::string_view moduleName)
{
    const BaseServerLink* link = FindLink(moduleName);
    return link ? link->GetRequestDelays() : std::nullopt;
}

} // namespace net
