#pragma once

#include "persistence/records/Fields.h"

namespace modules::daily_challenge
{

// What the content service answers, in JSON.

/// A month's package. `updated_at` is its version, only compared as text.
struct DailyChallengeContent
{
    std::string date;    ///< the month's key
    std::string dc_path; ///< on each of the mirrors
    std::string updated_at;
    std::uint32_t award_id = 0; ///< of the month's cup

    bool operator==(const DailyChallengeContent&) const = default;
    const std::string& Version() const { return updated_at; }

    using Fields = std::tuple<persistence::Member<&DailyChallengeContent::date>,
        persistence::Member<&DailyChallengeContent::dc_path>,
        persistence::Member<&DailyChallengeContent::updated_at>,
        persistence::Member<&DailyChallengeContent::award_id>>;
};

/// Where packages are downloaded from, in the order in which the mirrors are asked.
struct DailyCdnResponseUrls
{
    std::optional<std::vector<std::string>> cdn;

    using Fields = std::tuple<persistence::Member<&DailyCdnResponseUrls::cdn>>;
};

struct DailyCdnResponse
{
    bool success = false;
    DailyCdnResponseUrls content;
    std::vector<std::string> errors;

    using Fields = std::tuple<persistence::Member<&DailyCdnResponse::success>,
        persistence::Member<&DailyCdnResponse::content>, persistence::Member<&DailyCdnResponse::errors>>;
};

/// The running month where the player is.
struct ServerTime
{
    std::int32_t month = 0;
    std::int32_t year = 0;

    bool IsValid() const { return month >= 1 && month <= 12 && year >= 1 && year <= 9999; }

    using Fields =
        std::tuple<persistence::Member<&ServerTime::month>, persistence::Member<&ServerTime::year>>;
};

/// False, and reported, for what no month can use. One without an award is reported and used. Who fetches no
/// packages needs no paths.
bool ValidateContent(const DailyChallengeContent& content, bool needsPath = true);

} // namespace modules::daily_challenge
