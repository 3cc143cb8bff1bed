#include "services/DailyService.h"

#include "core/extensions/DateTimeExt.h"
#include "engine/Assets.h"
#include "engine/Host.h"
#include "modules/daily_challenge/DailyChallengeUtils.h"
#include "modules/daily_challenge/packages/DailyChallengeContent.h"
#include "persistence/records/Json.h"
#include "services/AwardIds.h"

#include <fmt/format.h>

namespace services
{

namespace
{

using namespace modules::daily_challenge;

/// Only the month counts, and it is that of the place where the player is.
ServerTime CurrentDate(engine::DateTime utc)
{
    const engine::Host* host = engine::Host::TryCurrent();
    const auto date = (host ? host->WorldClock().ToLocal(utc) : utc).Calendar();
    return {date.Month, date.Year};
}

modules::daily_challenge::DailyCdnResponse Mirrors(const std::string& server)
{
    return {true, {std::vector{server + "/daily/mirror1/", server + "/daily/mirror2/"}}, {}};
}

std::string HeaderOf(const Request& request, const char* name)
{
    const auto found = request.Headers.find(name);
    return found == request.Headers.end() ? std::string() : found->second;
}

std::optional<std::vector<DailyChallengeContent>> Months(const Request& request, const DailyMonths& offer)
{
    const auto from = FromDateStringBackend(HeaderOf(request, "x-vell-from"));
    const auto to = FromDateStringBackend(HeaderOf(request, "x-vell-to"));
    if (!from || !to) return {};

    std::vector<DailyChallengeContent> months;
    for (int i = 0; i <= MonthDifference(*to, *from); ++i)
    {
        const engine::DateTime month = core::AddMonths(*from, i);
        const std::string key = ToDateStringBackend(month);
        if (!offer.Missing.contains(key))
            months.push_back({key, "months/" + key, key + "T00:00:00Z" + offer.Version,
                AwardId(AwardGiver::DailyChallenge, MonthOf(month))});
    }
    return months;
}

/// Nobody reads what is in it, but it must be whole.
std::string AnyPackage()
{
    return engine::ReadAsset("packages/1_2022.qpx");
}

/// Its tag stands for all that it says.
Reply Tagged(const Request& request, std::string body)
{
    const std::string tag = std::to_string(std::hash<std::string>()(body));
    if (HeaderOf(request, "If-None-Match") == tag) return {.Status = 304};
    return {.Body = std::move(body), .Headers = {{"x-vell-etag", tag}}};
}

} // namespace

Reply DailyService::Answer(const Request& request)
{
    const std::string path = request.Path.substr(std::string_view("/daily/").size());
    if (path == "api/v1/current-date") return {.Body = persistence::ToJson(CurrentDate(request.Time))};
    if (path == "api/v1/coord") return Tagged(request, persistence::ToJson(Mirrors(request.ServerUrl)));
    if (path == "api/v1/dc-content")
    {
        const auto months = Months(request, Offer());
        return months ? Tagged(request, persistence::ToJson(*months)) : Reply{.Status = 400};
    }
    for (const std::string_view mirror : {"mirror1/months/", "mirror2/months/"})
        if (path.starts_with(mirror) && FromDateStringBackend(path.substr(mirror.size())))
            return {.Body = AnyPackage(), .IsContent = true};
    return {.Status = 404};
}

void DailyService::SetOffer(DailyMonths offer)
{
    std::lock_guard lock(m_mutex);
    m_offer = std::move(offer);
}

DailyMonths DailyService::Offer()
{
    std::lock_guard lock(m_mutex);
    return m_offer;
}

} // namespace services
