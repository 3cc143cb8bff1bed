#include "services/LiveOpsService.h"

#include "core/extensions/DateTimeExt.h"
#include "engine/Assets.h"
#include "persistence/ParseValue.h"
#include "persistence/records/Json.h"
#include "services/AwardIds.h"

#include <fmt/format.h>

#include <stdexcept>

namespace services
{

namespace
{

using namespace modules::liveops;

constexpr std::string_view LiveOpsMirrors[] = {"/liveops/first/", "/liveops/second/"};

/// What the id of an event says: the kind, the length in steps of 10 seconds, and a number of its own.
struct LiveOpsEventId
{
    static constexpr int Mark = 1 << 30, KindBit = 29, StepsBit = 16, SecondsPerStep = 10;

    LiveOpsEventType Type = LiveOpsEventType::map;
    int Seconds = 0;
    std::uint32_t Number = 0;

    int Pack() const
    {
        const int steps = std::clamp(Seconds / SecondsPerStep, 1, (1 << (KindBit - StepsBit)) - 1);
        return Mark | int(Type) << KindBit | steps << StepsBit | int(Number & 0xFFFF);
    }
    static std::optional<LiveOpsEventId> From(int id)
    {
        if (id < Mark) return {};
        const int steps = id >> StepsBit & ((1 << (KindBit - StepsBit)) - 1);
        return LiveOpsEventId{
            LiveOpsEventType(id >> KindBit & 1), steps * SecondsPerStep, std::uint32_t(id & 0xFFFF)};
    }
};

std::string_view NameOfKind(LiveOpsEventType type)
{
    return type == LiveOpsEventType::map ? "map" : "postcards";
}

struct LiveOpsPackageFile
{
    const char* Part;
    LiveOpsResourceType Type;
    std::optional<LiveOpsConfigResource> LiveOpsEventConfig::*Place;
};
constexpr LiveOpsPackageFile PackageFiles[] = {
    {"_banner.bundle", LiveOpsResourceType::Banner, &LiveOpsEventConfig::banner_pack},
    {"_resources.bundle", LiveOpsResourceType::ResourcePack, &LiveOpsEventConfig::resource_pack},
    {"_localization.bundle", LiveOpsResourceType::Localization, &LiveOpsEventConfig::localization},
    {"_levels.qpx", LiveOpsResourceType::LevelsPack, &LiveOpsEventConfig::level_pack},
};

std::string ReadLiveOpsPackage(std::string_view name)
{
    return engine::ReadAsset(fmt::format("packages/{}", name));
}

/// A medal for each stage; those of the week are the map's first, then the postcards'.
LiveOpsCustomAwardMeta AwardsOf(const LiveOpsEventId& id, engine::DateTime time)
{
    constexpr std::uint32_t Stages = 3, ToldAnew = 6;
    LiveOpsCustomAwardMeta awards{std::vector<LiveOpsCustomAwardItemMeta>()};
    for (std::uint32_t stage = 0; stage < Stages; ++stage)
        awards.awards->push_back(
            {AwardId(AwardGiver::LiveOps, WeekOf(time), ToldAnew + std::uint32_t(id.Type) * Stages + stage),
                int(stage) + 1});
    return awards;
}

LiveOpsEventConfig EventOf(const LiveOpsEventId& id, engine::DateTime time)
{
    const std::string kind(NameOfKind(id.Type));
    LiveOpsEventConfig event{.id = id.Pack(),
        .updated_at = "1",
        .local_prefix = kind,
        .analytics_id = kind,
        .duration = id.Seconds,
        .seasonal_type = id.Type,
        .custom_awards = AwardsOf(id, time)};
    for (const LiveOpsPackageFile& file : PackageFiles)
    {
        const std::string name = kind + file.Part;
        event.*file.Place = {int(id.Type) + 1, "2026-01-01T00:00:00Z", "packages/" + name,
            std::int64_t(ReadLiveOpsPackage(name).size())};
    }
    return event;
}

} // namespace

Reply LiveOpsService::Answer(const Request& request)
{
    if (request.Path == "/liveops/api/coord")
    {
        std::string mirrors;
        for (const std::string_view mirror : LiveOpsMirrors)
            if (request.Fault.What != Fault::Kind::NoHosts)
                mirrors += fmt::format("{}\"{}{}\"", mirrors.empty() ? "" : ",", request.ServerUrl, mirror);
        return {.Body = fmt::format(R"({{"success":true,"content":{{"api":[{}]}},"errors":[]}})", mirrors),
            .Headers = {{"etag", std::to_string(std::hash<std::string>()(mirrors))}}};
    }
    if (request.Path == "/liveops/api/v1/event")
    {
        const std::string document = Document(request);
        return {.Body = document, .Headers = {{"etag", std::to_string(std::hash<std::string>()(document))}}};
    }
    for (const std::string_view mirror : LiveOpsMirrors)
        for (const auto kind : {LiveOpsEventType::map, LiveOpsEventType::postcard})
            for (const LiveOpsPackageFile& file : PackageFiles)
                if (request.Path == fmt::format("{}packages/{}{}", mirror, NameOfKind(kind), file.Part))
                    return {.Body = ReadLiveOpsPackage(fmt::format("{}{}", NameOfKind(kind), file.Part)),
                        .IsContent = true};
    return {.Status = 404};
}

std::string LiveOpsService::Document(const Request& request)
{
    std::lock_guard lock(m_mutex);
    m_query = request.Query;
    if (!m_document.empty()) return m_document;

    LiveOpsConfig config;
    config.content.assign(m_events.begin(), m_events.end());
    const auto cached = request.Query.find("cached");
    const int id =
        cached == request.Query.end() ? 0 : persistence::ParseValue<int>(cached->second).value_or(0);
    if (const auto known = LiveOpsEventId::From(id); known && !config.Find(id))
        config.content.push_back(EventOf(*known, request.Time));
    return persistence::ToJson(config);
}

LiveOpsEventConfig LiveOpsService::MakeEvent(LiveOpsEventType type, int seconds, engine::DateTime time)
{
    std::lock_guard lock(m_mutex);
    m_lastNumber = std::max(m_lastNumber + 1, core::ToUnixTimestamp(time));
    return EventOf({type, seconds, m_lastNumber}, time);
}

void LiveOpsService::Tell(const std::vector<std::string>& words, engine::DateTime time)
{
    const auto seconds = words.size() == 2 ? persistence::ParseValue<int>(words[1]) : std::nullopt;
    const bool isMap = seconds && words[0] == "map";
    if (!isMap && !(seconds && words[0] == "postcards"))
        throw std::runtime_error("Live ops start by `map SECONDS` or `postcards SECONDS`");

    SetEvents({MakeEvent(isMap ? LiveOpsEventType::map : LiveOpsEventType::postcard, *seconds, time)});
}

void LiveOpsService::SetEvents(std::vector<LiveOpsEventConfig> events)
{
    std::lock_guard lock(m_mutex);
    m_events = std::move(events);
}

void LiveOpsService::SetDocument(std::string document)
{
    std::lock_guard lock(m_mutex);
    m_document = std::move(document);
}

std::map<std::string, std::string, std::less<>> LiveOpsService::LastQuery()
{
    std::lock_guard lock(m_mutex);
    return m_query;
}

} // namespace services
