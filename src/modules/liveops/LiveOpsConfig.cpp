#include "modules/liveops/LiveOpsConfig.h"

#include "engine/EnumNames.h"
#include "engine/Host.h"
#include "persistence/ParseValue.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

using persistence::ParseValue;

/// "0", "false" and nothing at all ask for nothing.
bool IsRealCondition(LiveOpsConditionType type, const std::string& value)
{
    return type != LiveOpsConditionType::None && !value.empty() && value != "0" &&
           !engine::EqualsIgnoringCase(value, "false");
}

/// False when the value can't be one of this type.
bool SetCondition(LiveopsEventConditionsMeta& meta, LiveOpsConditionType type, const std::string& value)
{
    const auto set = [&value](auto& member)
    {
        const auto parsed = ParseValue<std::remove_reference_t<decltype(member)>>(value);
        member = parsed.value_or(member);
        return parsed.has_value() || value.empty();
    };
    switch (type)
    {
    case LiveOpsConditionType::None:
        return true;
    case LiveOpsConditionType::max_days_after_install:
        return set(meta.max_days_after_install);
    case LiveOpsConditionType::max_sessions_after_install:
        return set(meta.max_sessions_after_install);
    case LiveOpsConditionType::start_date:
        meta.start_date = value;
        return ParseIsoDate(value).has_value();
    case LiveOpsConditionType::days_since_install:
        return set(meta.days_since_install);
    case LiveOpsConditionType::sessions_since_install:
        return set(meta.sessions_since_install);
    case LiveOpsConditionType::levels_need:
        return set(meta.levels_need);
    case LiveOpsConditionType::after_completing_tutorial:
        return set(meta.after_completing_tutorial);
    }
    return true;
}

LiveOpsConditionType ConditionFrom(const std::string& key)
{
    return engine::EnumFrom<LiveOpsConditionType>(key).value_or(LiveOpsConditionType::None);
}

/// Takes a number of so many digits off the text.
std::optional<int> TakeDigits(std::string_view& text, std::size_t count)
{
    const std::string_view digits = text.substr(0, count);
    const bool isNumber = digits.size() == count && digits.find_first_not_of("0123456789") == digits.npos;
    if (!isNumber) return {};

    text.remove_prefix(count);
    return ParseValue<int>(digits);
}

bool TakeLetter(std::string_view& text, std::string_view letters)
{
    if (text.empty() || letters.find(text.front()) == letters.npos) return false;
    text.remove_prefix(1);
    return true;
}

/// Hours and minutes, and perhaps seconds with a fraction, in seconds.
std::optional<int> TakeTimeOfDay(std::string_view& text)
{
    const auto hour = TakeDigits(text, 2);
    const auto minute = hour && TakeLetter(text, ":") ? TakeDigits(text, 2) : std::nullopt;
    const auto second = !minute ? std::nullopt : TakeLetter(text, ":") ? TakeDigits(text, 2) : 0;
    if (!second || *hour > 23 || *minute > 59 || *second > 59) return {};

    if (TakeLetter(text, "."))
        while (TakeDigits(text, 1))
            ;
    return (*hour * 60 + *minute) * 60 + *second;
}

} // namespace

std::string PackId::ToString() const
{
    return fmt::format("{}/{}", engine::NameOf(Type), Id);
}

std::string PackId::FileName() const
{
    return ToString() + (Type == LiveOpsResourceType::LevelsPack ? ".qpx" : "");
}

std::optional<engine::DateTime> ParseIsoDate(std::string_view text)
{
    const auto year = TakeDigits(text, 4);
    const auto month = year && TakeLetter(text, "-") ? TakeDigits(text, 2) : std::nullopt;
    const auto day = month && TakeLetter(text, "-") ? TakeDigits(text, 2) : std::nullopt;
    const auto date = day ? engine::DateTime::From({*year, *month, *day}) : std::nullopt;
    if (!date || text.empty()) return date;

    const auto time = TakeLetter(text, "T ") ? TakeTimeOfDay(text) : std::nullopt;
    if (!time) return {};
    const engine::DateTime named = date->AddSeconds(*time);
    if (text.empty()) return named;

    int offset = 0;
    if (!TakeLetter(text, "Z"))
    {
        const int sign = text.front() == '-' ? -1 : 1;
        const auto zone = TakeLetter(text, "+-") ? TakeTimeOfDay(text) : std::nullopt;
        if (!zone) return {};
        offset = sign * *zone;
    }
    if (!text.empty()) return {};
    const engine::DateTime utc(named.AddSeconds(-offset).Ticks(), engine::DateTimeKind::Utc);
    return engine::Host::Current().WorldClock().ToLocal(utc);
}

std::optional<engine::DateTime> LiveopsEventConditionsMeta::GetStartDate() const
{
    return start_date.empty() ? std::nullopt : ParseIsoDate(start_date);
}

bool LiveOpsConfigResource::HasVersion() const
{
    constexpr std::string_view Form = "0000-00-00T00:00:00Z";
    return updated_at.size() == Form.size() && updated_at[10] == 'T' && updated_at.back() == 'Z' &&
           ParseIsoDate(updated_at).has_value();
}

std::string LiveOpsEventConfig::FindFault() const
{
    if (id == 0) return "id";
    if (duration < 1 || duration < duration_min) return "duration";
    if (engine::NameOf(seasonal_type).empty()) return "seasonal_type";
    if (analytics_id.empty()) return "analytics_id";
    if (local_prefix.empty()) return "local_prefix";
    if (!resource_pack) return "resource_pack";
    if (!localization) return "localization";
    if (!level_pack) return "level_pack";
    if (!custom_awards) return "custom_awards";
    if (!custom_awards->awards) return "awards";
    for (const Package& package : Packages())
        if (!package.Version.HasVersion()) return "updated_at";
    LiveopsEventConditionsMeta meta;
    for (const auto& [key, value] : conditions)
        if (!SetCondition(meta, ConditionFrom(key), value)) return key;
    return {};
}

std::vector<LiveOpsEventConfig::Package> LiveOpsEventConfig::Packages() const
{
    std::vector<Package> packages;
    const auto add = [&](LiveOpsResourceType type, const std::optional<LiveOpsConfigResource>& version)
    {
        if (version) packages.push_back({{type, version->id}, *version});
    };
    add(LiveOpsResourceType::Banner, banner_pack);
    add(LiveOpsResourceType::ResourcePack, resource_pack);
    add(LiveOpsResourceType::Localization, localization);
    add(LiveOpsResourceType::LevelsPack, level_pack);
    return packages;
}

LiveopsEventConditionsMeta LiveOpsEventConfig::GetConditionsMeta() const
{
    LiveopsEventConditionsMeta meta;
    for (const auto& [key, value] : conditions)
        SetCondition(meta, ConditionFrom(key), value);
    return meta;
}

int LiveOpsEventConfig::Priority() const
{
    std::optional<int> priority;
    for (const auto& [key, value] : conditions)
        if (IsRealCondition(ConditionFrom(key), value))
            priority = std::max(priority.value_or(0), int(ConditionFrom(key)));
    return priority.value_or(int(LiveOpsConditionType::after_completing_tutorial));
}

void LiveOpsEventConfig::Update(
    const LiveOpsEventConfig& newVersion, const std::function<bool(LiveOpsResourceType)>& mayChange)
{
    using enum LiveOpsResourceType;
    updated_at = newVersion.updated_at;
    for (const auto& [type, pack] : {std::pair(Banner, &LiveOpsEventConfig::banner_pack),
             std::pair(ResourcePack, &LiveOpsEventConfig::resource_pack),
             std::pair(Localization, &LiveOpsEventConfig::localization),
             std::pair(LevelsPack, &LiveOpsEventConfig::level_pack)})
        if (newVersion.*pack && mayChange(type)) this->*pack = newVersion.*pack;
}

bool LiveOpsEventConfig::IsSameVersion(const LiveOpsEventConfig& other) const
{
    const auto packages = Packages(), others = other.Packages();
    const auto isSame = [](const Package& a, const Package& b)
    { return a.Id.Type == b.Id.Type && a.Version.updated_at == b.Version.updated_at; };
    return updated_at == other.updated_at && std::ranges::equal(packages, others, isSame);
}

const LiveOpsEventConfig* LiveOpsConfig::Find(int eventId) const
{
    const auto found = std::ranges::find(content, eventId, &LiveOpsEventConfig::id);
    return found == content.end() ? nullptr : &*found;
}

bool LiveOpsConfig::IsSame(const LiveOpsConfig& other) const
{
    return content.size() == other.content.size() && std::ranges::all_of(content,
                                                         [&](const LiveOpsEventConfig& event)
                                                         {
                                                             const LiveOpsEventConfig* same =
                                                                 other.Find(event.id);
                                                             return same && event.IsSameVersion(*same);
                                                         });
}

} // namespace modules::liveops
