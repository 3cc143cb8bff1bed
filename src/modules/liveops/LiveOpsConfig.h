#pragma once

#include "engine/DateTime.h"
#include "persistence/records/Fields.h"

namespace modules::liveops
{

using persistence::Member;

// What the server says about its events, in JSON. All of it is outside input.

enum class LiveOpsEventType
{
    map = 0,
    postcard = 1,
};

enum class LiveOpsResourceType
{
    ResourcePack = 0,
    LevelsPack = 1,
    Localization = 2,
    Banner = 3,
};

/// A package, whatever its version.
struct PackId
{
    LiveOpsResourceType Type = LiveOpsResourceType::ResourcePack;
    int Id = 0;

    bool operator==(const PackId&) const = default;
    /// "LevelsPack/12"
    std::string ToString() const;
    /// "LevelsPack/12.qpx"
    std::string FileName() const;
};

/// What an event may wait for, and who is too late for one for new players. The larger the number, the sooner
/// an event is chosen.
enum class LiveOpsConditionType
{
    None = 0,
    max_days_after_install = 1,
    max_sessions_after_install = 2,
    start_date = 20,
    days_since_install = 30,
    sessions_since_install = 40,
    levels_need = 50,
    after_completing_tutorial = 60,
};

/// The conditions of an event, or how far the player has come with them.
struct LiveopsEventConditionsMeta
{
    std::string start_date;
    int days_since_install = 0;
    int max_days_after_install = 0;
    int sessions_since_install = 0;
    int max_sessions_after_install = 0;
    int levels_need = 0;
    bool after_completing_tutorial = false;

    /// On the device's clock.
    std::optional<engine::DateTime> GetStartDate() const;

    using Fields = std::tuple<Member<&LiveopsEventConditionsMeta::start_date>,
        Member<&LiveopsEventConditionsMeta::days_since_install>,
        Member<&LiveopsEventConditionsMeta::max_days_after_install>,
        Member<&LiveopsEventConditionsMeta::sessions_since_install>,
        Member<&LiveopsEventConditionsMeta::max_sessions_after_install>,
        Member<&LiveopsEventConditionsMeta::levels_need>,
        Member<&LiveopsEventConditionsMeta::after_completing_tutorial>>;
};

/// A version of a package.
struct LiveOpsConfigResource
{
    int id = 0;
    std::string updated_at; ///< "yyyy-MM-ddTHH:mm:ssZ": versions compare like their texts
    std::string url;        ///< on each of the mirrors
    std::int64_t size = 0;

    bool HasVersion() const;
    const std::string& Version() const { return updated_at; }

    using Fields = std::tuple<Member<&LiveOpsConfigResource::id>, Member<&LiveOpsConfigResource::updated_at>,
        Member<&LiveOpsConfigResource::url>, Member<&LiveOpsConfigResource::size>>;
};

/// An award of the player's collection, by the number that the levels' rewards give it.
struct LiveOpsCustomAwardItemMeta
{
    std::uint32_t external_id = 0;
    int value = 0;

    using Fields = std::tuple<Member<&LiveOpsCustomAwardItemMeta::external_id>,
        Member<&LiveOpsCustomAwardItemMeta::value>>;
};

struct LiveOpsCustomAwardMeta
{
    std::optional<std::vector<LiveOpsCustomAwardItemMeta>> awards;

    using Fields = std::tuple<Member<&LiveOpsCustomAwardMeta::awards>>;
};

struct LiveOpsEventConfig
{
    int id = 0;
    std::string updated_at;
    std::string local_prefix;
    std::string analytics_id;
    bool start_event = false; ///< only for who has never finished one
    int duration = 0;         ///< in seconds, like the next one
    int duration_min = 0;     ///< less than that isn't offered to new players
    bool is_preview = false;
    bool is_universal = false;
    persistence::Dictionary<std::string, std::string> conditions;
    LiveOpsEventType seasonal_type = LiveOpsEventType::map;
    std::optional<LiveOpsCustomAwardMeta> custom_awards;
    std::optional<LiveOpsConfigResource> level_pack;
    std::optional<LiveOpsConfigResource> resource_pack;
    std::optional<LiveOpsConfigResource> localization;
    std::optional<LiveOpsConfigResource> banner_pack; ///< without it the banner lies in the resource pack

    /// The key of the first thing that no event can be made of; empty when all is well.
    std::string FindFault() const;

    struct Package
    {
        PackId Id;
        LiveOpsConfigResource Version;
    };
    /// In the order in which they are fetched.
    std::vector<Package> Packages() const;

    LiveopsEventConditionsMeta GetConditionsMeta() const;
    std::optional<engine::DateTime> GetStartDate() const { return GetConditionsMeta().GetStartDate(); }
    /// The largest number of its conditions; that of the tutorial without any.
    int Priority() const;

    /// Takes over the newer packages of these types. A running event keeps all else.
    void Update(
        const LiveOpsEventConfig& newVersion, const std::function<bool(LiveOpsResourceType)>& mayChange);
    bool IsSameVersion(const LiveOpsEventConfig& other) const;

    using Fields = std::tuple<Member<&LiveOpsEventConfig::id>, Member<&LiveOpsEventConfig::updated_at>,
        Member<&LiveOpsEventConfig::local_prefix>, Member<&LiveOpsEventConfig::analytics_id>,
        Member<&LiveOpsEventConfig::start_event>, Member<&LiveOpsEventConfig::duration>,
        Member<&LiveOpsEventConfig::duration_min>, Member<&LiveOpsEventConfig::is_preview>,
        Member<&LiveOpsEventConfig::is_universal>, Member<&LiveOpsEventConfig::conditions>,
        Member<&LiveOpsEventConfig::seasonal_type>, Member<&LiveOpsEventConfig::custom_awards>,
        Member<&LiveOpsEventConfig::level_pack>, Member<&LiveOpsEventConfig::resource_pack>,
        Member<&LiveOpsEventConfig::localization>, Member<&LiveOpsEventConfig::banner_pack>>;
};

/// As a player's event could be played last.
struct LiveOpsPlayedConfig : LiveOpsEventConfig
{
    static constexpr std::string_view ProgressName = "LiveOpsPlayedConfig";
};

struct LiveOpsConfig
{
    persistence::TolerantList<LiveOpsEventConfig> content;

    const LiveOpsEventConfig* Find(int eventId) const;
    /// The same events in the same versions, in any order.
    bool IsSame(const LiveOpsConfig& other) const;

    using Fields = std::tuple<Member<&LiveOpsConfig::content>>;
};

/// A date with time in the form of ISO 8601, on the device's clock. Without a zone it is meant so already.
std::optional<engine::DateTime> ParseIsoDate(std::string_view text);

} // namespace modules::liveops
