#include "services/KavsService.h"

#include "engine/Assets.h"
#include "persistence/crypto/CrcCalculator.h"
#include "services/Records.h"

#include <fmt/format.h>

namespace services
{

namespace
{

constexpr std::string_view ServicePath = "/kavs/api/v2/";
/// The same resources on each.
constexpr std::string_view HostPaths[] = {"/kavs/first", "/kavs/second"};
constexpr std::string_view AssetFolder = "services/kavs/";

net::CoordResponseModelV2 Coord(const Request& request)
{
    net::CoordResponseModelV2 response{.Success = true};
    if (request.Fault.What == Fault::Kind::NoHosts) return response;

    for (const std::string_view host : HostPaths)
        response.Content.Cdns.push_back(fmt::format("{}{}", request.ServerUrl, host));
    return response;
}

} // namespace

KavsService::KavsService()
{
    for (const std::string& asset : engine::ListAssets(AssetFolder, ""))
        m_resources[asset.substr(AssetFolder.size())] = engine::ReadAsset(asset);
    for (const std::string package : {"rate_us_loc", "u6_rate_us_fonts"})
        m_resources[package] = engine::ReadAsset(fmt::format("packages/{}.bundle", package));
}

void KavsService::SetResource(const std::string& id, std::string content)
{
    std::lock_guard lock(m_mutex);
    m_resources[id] = std::move(content);
}

Reply KavsService::Answer(const Request& request)
{
    std::lock_guard lock(m_mutex);
    std::string_view path = request.Path;
    if (path.starts_with(ServicePath))
    {
        path.remove_prefix(ServicePath.size());
        net::ResourcesRequest wanted;
        if (path == "coord") return RecordReply(Coord(request));
        if (path != "content") return {.Status = 404};
        if (!persistence::DeserializeContainer(BytesOf(request.Body), wanted)) return {.Status = 400};
        return RecordReply(Content(wanted));
    }
    for (const std::string_view host : HostPaths)
    {
        if (!path.starts_with(host) || path.size() == host.size()) continue;
        const auto resource = m_resources.find(std::string(path.substr(host.size() + 1)));
        if (resource != m_resources.end()) return {.Body = resource->second, .IsContent = true};
    }
    return {.Status = 404};
}

net::ResourcesResponseModelV2 KavsService::Content(const net::ResourcesRequest& request) const
{
    net::ResourcesResponseModelV2 response;
    for (const auto& [id, tag] : request.Resources)
    {
        const auto resource = m_resources.find(id);
        if (resource == m_resources.end()) continue;

        const std::uint32_t crc = persistence::CrcCalculator::GetCrc(BytesOf(resource->second));
        const std::string current = fmt::format("{:08x}", crc);
        constexpr int OneWeek = 7 * 24 * 60 * 60;
        if (tag != current) response.Value.push_back({id, current, id, OneWeek, crc});
    }
    return response;
}

} // namespace services
