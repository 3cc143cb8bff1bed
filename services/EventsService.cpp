#include "services/EventsService.h"

#include "persistence/ParseValue.h"
#include "persistence/crypto/CrcCalculator.h"
#include "services/Records.h"

#include <fmt/format.h>

namespace services
{

namespace
{

using namespace modules::events_core;

constexpr std::string_view EventMirrors[] = {"/events/first/", "/events/second/"};

modules::events_core::CdnResponse Mirrors(const Request& request)
{
    modules::events_core::CdnResponse response{.Success = true};
    if (request.Fault.What == Fault::Kind::NoHosts) return response;

    for (const std::string_view mirror : EventMirrors)
        response.Content.Api.push_back(fmt::format("{}{}", request.ServerUrl, mirror));
    return response;
}

} // namespace

Reply EventsService::Answer(const Request& request)
{
    if (request.Path == "/events/api/v2/coord") return RecordReply(Mirrors(request));

    std::lock_guard lock(m_mutex);
    if (request.Path == "/events/api/v2/event_core")
    {
        m_headers = request.Headers;
        return RecordReply(Config(request.Time));
    }
    for (const std::string_view mirror : EventMirrors)
    {
        if (!request.Path.starts_with(mirror)) continue;
        const std::string url = request.Path.substr(mirror.size());
        if (auto package = HolidayPlan::ReadPackage(url))
            return {.Body = std::move(*package), .IsContent = true};
        for (const File& file : m_files)
            if (url == file.About.Url) return {.Body = file.Content, .IsContent = true};
    }
    return {.Status = 404};
}

MasterConfig EventsService::Config(engine::DateTime time) const
{
    MasterConfig config{.Success = m_error.empty()};
    if (!config.Success)
    {
        config.Errors = {m_error};
        return config;
    }
    const auto events = m_events ? *m_events : m_holidays.EventsAt(time);
    config.Content.assign(events.begin(), events.end());
    for (MasterConfigEvent& event : config.Content)
        for (Package& package : event.Packages)
            if (const auto newest = FindNewest(package); package.Url.empty() && newest) package = *newest;
    return config;
}

void EventsService::Tell(const std::vector<std::string>& words, engine::DateTime time)
{
    std::lock_guard lock(m_mutex);
    const auto seconds = words.size() == 2 ? persistence::ParseValue<std::uint32_t>(words[1]) : std::nullopt;
    if (!seconds || !m_holidays.Start(words[0], *seconds, time)) IService::Tell(words, time);
}

std::optional<MasterConfigEventPackage> EventsService::FindNewest(const Package& package) const
{
    std::optional<Package> newest;
    for (const File& file : m_files)
        if (file.About.PackageType == package.PackageType && file.About.PackageId == package.PackageId)
            newest = file.About;
    return newest;
}

void EventsService::SetEvent(MasterConfigEvent event)
{
    std::lock_guard lock(m_mutex);
    if (!m_events) m_events.emplace();
    std::erase_if(
        *m_events, [&](const MasterConfigEvent& other) { return other.Meta.EventId == event.Meta.EventId; });
    m_events->push_back(std::move(event));
}

void EventsService::RemoveEvents()
{
    std::lock_guard lock(m_mutex);
    m_events.emplace();
}

void EventsService::SetPackage(
    EventPackageType type, std::uint32_t id, std::uint32_t version, std::string content)
{
    const Package about{type, id, version, std::uint32_t(content.size()),
        fmt::format("{}/{}/{}", std::uint32_t(type), id, version),
        persistence::CrcCalculator::GetCrc(BytesOf(content))};
    std::lock_guard lock(m_mutex);
    m_files.push_back({about, std::move(content)});
}

platform::WebHeaders EventsService::LastHeaders()
{
    std::lock_guard lock(m_mutex);
    return m_headers;
}

void EventsService::SetError(std::string error)
{
    std::lock_guard lock(m_mutex);
    m_error = std::move(error);
}

} // namespace services
