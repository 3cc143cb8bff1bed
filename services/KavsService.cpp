#include "services/KavsService.h"

#include "engine/Assets.h"
#include "persistence/crypto/CrcCalculator.h"
#include "persistence/records/Container.h"

#include <fmt/format.h>

namespace services
{

namespace
{

constexpr std::string_view ServicePath = "/kavs/api/v2/";
/// The same resources on each.
constexpr std::string_view HostPaths[] = {"/kavs/first", "/kavs/second"};
constexpr std::string_view AssetFolder = "services/kavs/";

platform::BytesView BytesOf(std::string_view text)
{
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

template <class T>
Reply RecordReply(const T& record)
{
    platform::Bytes bytes;
    if (!persistence::SerializeContainer(record, bytes)) return {500, {}, false};
    return {200, {bytes.begin(), bytes.end()}, false};
}

} // namespace

KavsService::KavsService()
{
    for (const std::string& asset : engine::ListAssets(AssetFolder, ""))
        m_resources[asset.substr(AssetFolder.size())] = engine::ReadAsset(asset);
}

void KavsService::ServeAt(StandIn& standIn)
{
    m_url = standIn.Url();
    standIn.Add("/kavs/", [this](const Request& request) { return Answer(request); });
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
        if (path == "coord") return RecordReply(Coord(request.Fault.What != Fault::Kind::NoHosts));
        if (path != "content") return {404, {}, false};
        if (!persistence::DeserializeContainer(BytesOf(request.Body), wanted)) return {400, {}, false};
        return RecordReply(Content(wanted));
    }
    for (const std::string_view host : HostPaths)
    {
        if (!path.starts_with(host) || path.size() == host.size()) continue;
        const auto resource = m_resources.find(std::string(path.substr(host.size() + 1)));
        if (resource != m_resources.end()) return {200, resource->second, true};
    }
    return {404, {}, false};
}

net::CoordResponseModelV2 KavsService::Coord(bool hasHosts) const
{
    net::CoordResponseModelV2 response{.Success = true};
    if (hasHosts)
        for (const std::string_view host : HostPaths)
            response.Content.Cdns.push_back(fmt::format("{}{}", m_url, host));
    return response;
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
