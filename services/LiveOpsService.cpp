#include "services/LiveOpsService.h"

#include "core/extensions/DateTimeExt.h"
#include "engine/Assets.h"
#include "persistence/ParseValue.h"
#include "persistence/records/Json.h"
#include "services/AwardIds.h"
#include "services/WeeklyPlan.h"

#include <fmt/chrono.h>

#include <stdexcept>

namespace services
{

namespace
{

using namespace modules::liveops;

constexpr std::string_view LiveOpsMirrors[] = {"/liveops/first/", "/liveops/second/"};

constexpr int StageCount = 3;

/// All that an event's id tells. Those of the calendar are numbered by their weeks, the map and the postcards
/// in turn, so that none ever comes again.
struct LiveOpsOffer
{
    int Id = 0;
    LiveOpsEventType Type = LiveOpsEventType::map;
    int Seconds = 0;
    std::uint32_t Week = 0;       ///< whose medals can be won
    std::uint32_t FirstMedal = 0; ///< of those
    std::string StartDate;        ///< without one it begins when the player hears of it

    static LiveOpsOffer OfWeek(std::uint32_t week)
    {
        const auto type = LiveOpsEventType(week % 2);
        const auto date = StartOfWeek(week).AddDays(DaysAfterMonday::LiveOps).Calendar();
        return {int(week), type, 7 * 86'400, week, std::uint32_t(type) * StageCount,
            fmt::format("{:04}-{:02}-{:02}", date.Year, date.Month, date.Day)};
    }
};

/// One that was told to begin has an id with this bit, its kind, its length in steps of 10 seconds, and a
/// number of its own.
struct ToldId
{
    static constexpr int Mark = 1 << 30, KindBit = 29, StepsBit = 16, SecondsPerStep = 10;

    static int Pack(LiveOpsEventType type, int seconds, std::uint32_t number)
    {
        const int steps = std::clamp(seconds / SecondsPerStep, 1, (1 << (KindBit - StepsBit)) - 1);
        return Mark | int(type) << KindBit | steps << StepsBit | int(number & 0xFFFF);
    }
    static LiveOpsOffer Unpack(int id, std::uint32_t week)
    {
        constexpr std::uint32_t ToldAnew = 2 * StageCount;
        const auto type = LiveOpsEventType(id >> KindBit & 1);
        const int steps = id >> StepsBit & ((1 << (KindBit - StepsBit)) - 1);
        return {id, type, steps * SecondsPerStep, week, ToldAnew + std::uint32_t(type) * StageCount, {}};
    }
};

/// None when it is no id of ours. Events that were told are short: they end in the week in which they began.
std::optional<LiveOpsOffer> FindOffer(int id, std::uint32_t week)
{
    if (id >= ToldId::Mark) return ToldId::Unpack(id, week);
    if (id > 0 && std::uint32_t(id) <= week) return LiveOpsOffer::OfWeek(std::uint32_t(id));
    return {};
}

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

/// A medal for each stage.
LiveOpsCustomAwardMeta AwardsOf(const LiveOpsOffer& offer)
{
    LiveOpsCustomAwardMeta awards{std::vector<LiveOpsCustomAwardItemMeta>()};
    for (int stage = 0; stage < StageCount; ++stage)
        awards.awards->push_back(
            {AwardId(AwardGiver::LiveOps, offer.Week, offer.FirstMedal + std::uint32_t(stage)), stage + 1});
    return awards;
}

/// When it was packed: a player has the last one already, unless the program is newer.
std::string VersionOf(const std::filesystem::path& package)
{
    const auto time = std::chrono::file_clock::to_sys(std::filesystem::last_write_time(package));
    return fmt::format("{:%FT%TZ}", std::chrono::time_point_cast<std::chrono::seconds>(time));
}

LiveOpsEventConfig EventOf(const LiveOpsOffer& offer)
{
    const std::string kind(NameOfKind(offer.Type));
    LiveOpsEventConfig event{.id = offer.Id,
        .updated_at = "1",
        .local_prefix = kind,
        .analytics_id = kind,
        .duration = offer.Seconds,
        .is_preview = offer.Type == LiveOpsEventType::postcard,
        .is_universal = true, // they suit any season, and remind on their first and last day
        .seasonal_type = offer.Type,
        .custom_awards = AwardsOf(offer)};
    if (!offer.StartDate.empty()) event.conditions.Add("start_date", offer.StartDate);
    for (const LiveOpsPackageFile& file : PackageFiles)
    {
        const std::string name = "packages/" + kind + file.Part;
        const auto path = engine::FindAsset(name);
        event.*file.Place = {
            int(offer.Type) + 1, VersionOf(path), name, std::int64_t(std::filesystem::file_size(path))};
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
                    return {.Body = ReadPackage(request.Path.substr(mirror.size())), .IsContent = true};
    return {.Status = 404};
}

std::string LiveOpsService::ReadPackage(const std::string& path)
{
    std::lock_guard lock(m_mutex);
    const auto own = m_packages.find(path);
    return own == m_packages.end() ? engine::ReadAsset(path) : own->second;
}

std::string LiveOpsService::Document(const Request& request)
{
    std::lock_guard lock(m_mutex);
    m_query = request.Query;
    if (!m_document.empty()) return m_document;

    LiveOpsConfig config;
    if (m_events) config.content.assign(m_events->begin(), m_events->end());
    if (!m_events)
        config.content.push_back(
            EventOf(LiveOpsOffer::OfWeek(WeekOf(request.Time.AddDays(-DaysAfterMonday::LiveOps)))));

    const auto cached = request.Query.find("cached");
    const int id =
        cached == request.Query.end() ? 0 : persistence::ParseValue<int>(cached->second).value_or(0);
    if (const auto known = FindOffer(id, WeekOf(request.Time)); known && !config.Find(id))
        config.content.push_back(EventOf(*known));
    return persistence::ToJson(config);
}

LiveOpsEventConfig LiveOpsService::MakeEvent(LiveOpsEventType type, int seconds, engine::DateTime time)
{
    std::lock_guard lock(m_mutex);
    m_lastNumber = std::max(m_lastNumber + 1, core::ToUnixTimestamp(time));
    return EventOf(ToldId::Unpack(ToldId::Pack(type, seconds, m_lastNumber), WeekOf(time)));
}

void LiveOpsService::Tell(const std::vector<std::string>& words, engine::DateTime time)
{
    if (words == std::vector<std::string>{"none"}) return SetEvents({});

    const auto seconds = words.size() == 2 ? persistence::ParseValue<int>(words[1]) : std::nullopt;
    const bool isMap = seconds && words[0] == "map";
    if (!isMap && !(seconds && words[0] == "postcards"))
        throw std::runtime_error("Live ops are told `map SECONDS`, `postcards SECONDS` or `none`");

    SetEvents({MakeEvent(isMap ? LiveOpsEventType::map : LiveOpsEventType::postcard, *seconds, time)});
}

void LiveOpsService::SetEvents(std::vector<LiveOpsEventConfig> events)
{
    std::lock_guard lock(m_mutex);
    m_events = std::move(events);
}

void LiveOpsService::SetPackage(const std::string& file, std::string content)
{
    std::lock_guard lock(m_mutex);
    m_packages["packages/" + file] = std::move(content);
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
